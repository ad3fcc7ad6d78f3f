using Engine;
using Widgets;

namespace Client;

/// <summary>The account service's login view: a list of accounts and a field for a new one.</summary>
public class UILocalAccounts : Component
{
    private static readonly Color _refused = new(0.94f, 0.5f, 0.44f);

    [Layout] public UILabel m_kLabRule;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UILocalAccountItem m_kItem;
    [Layout] public SceneObject m_kLabNone;
    [Layout] public UITextInput m_kName;
    [Layout] public SceneObject m_kBtnNew;
    [Layout] public SceneObject m_kBtnClose;

    private LocalAccounts? _accounts;

    public void Show(LocalAccounts accounts)
    {
        _accounts = accounts;
        var names = LocalAccounts.Names.ToList();
        UIRows.Fill([], m_kItem, m_kGrid.Owner, names.Count, (row, i) => row.SetData(names[i], () => Choose(names[i])));
        m_kGrid.Reposition();
        m_kLabNone.SetActive(names.Count == 0);
        UIEventListener.Get(m_kBtnNew).onClick = _ => ChooseTyped();
        m_kName.Submitted.Add(ChooseTyped);
        m_kName.Focused = true;
        UIEventListener.Get(m_kBtnClose).onClick = _ => Cancel();
    }

    private void Cancel()
    {
        _accounts?.Cancel();
        Scenes.Destroy(Owner);
    }

    private void ChooseTyped() => Choose(m_kName.value.Trim());

    private void Choose(string name)
    {
        if (!LocalAccounts.IsName(name))
        {
            m_kLabRule.color = _refused;
            return;
        }

        _accounts?.LogIn(name);
        Scenes.Destroy(Owner);
    }
}

/// <summary>One account of the list.</summary>
public class UILocalAccountItem : Component
{
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabAbout;
    [Layout] public UILabel m_kLabInitial;

    public void SetData(string name, Action choose)
    {
        m_kLabName.text = name;
        m_kLabInitial.text = name[..1].ToUpperInvariant();
        m_kLabAbout.text =
            ConstString.Lan(LocalAccounts.ServerAccounts.Contains(name) ? $"UI_Accounts_About_{name}" : "UI_Accounts_Own");
        UIEventListener.Get(Owner).onClick = _ => choose();
    }
}

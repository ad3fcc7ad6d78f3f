using Engine;
using Widgets;

namespace Client;

/// <summary>The account service's login view: a list of accounts and a field for a new one.</summary>
public class UILocalAccounts : Component
{
    [Layout] public UIGridBox? m_kGrid;
    [Layout] public UILocalAccountItem? m_kItem;
    [Layout] public UITextInput? m_kName;
    [Layout] public SceneObject? m_kBtnNew;
    [Layout] public SceneObject? m_kBtnClose;

    private LocalAccounts? _accounts;

    public void Show(LocalAccounts accounts)
    {
        _accounts = accounts;
        m_kItem!.Owner.SetActive(false);
        foreach (var name in LocalAccounts.Names)
        {
            var row = UITree.Copy(m_kGrid!.Owner, m_kItem.Owner);
            row.SetActive(true);
            row.Get<UILocalAccountItem>()!.m_kLabName!.text = name;
            UIEventListener.Get(row).onClick = _ => Choose(name);
        }

        m_kGrid!.Reposition();
        UIEventListener.Get(m_kBtnNew!).onClick = _ => Choose(m_kName!.value.Trim());
        UIEventListener.Get(m_kBtnClose!).onClick = _ => OnReturn();
    }

    /// <summary>Also the back key.</summary>
    public void OnReturn()
    {
        _accounts?.Cancel();
        Scenes.Destroy(Owner);
    }

    private void Choose(string name)
    {
        if (!LocalAccounts.IsName(name))
        {
            UIManager.Instance().ShowMessageUI(ConstString.Lan("UI_Accounts_BadName"), MessageBoxType.Normal);
            return;
        }

        _accounts?.LogIn(name);
        Scenes.Destroy(Owner);
    }
}

/// <summary>One account of the list.</summary>
public class UILocalAccountItem : Component
{
    [Layout] public UILabel? m_kLabName;
}

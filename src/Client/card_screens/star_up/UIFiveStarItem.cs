using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A general and the form that he can star up to.</summary>
public class UIFiveStarItem : UIDragBaseItem
{
    [Layout] public SceneObject m_kParentRoot;
    [Layout] public SceneObject m_kFormRoot;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabState;
    [Layout] public SceneObject m_kReady;

    private UIRemoteCard? _parent;
    private UIRemoteCard? _form;

    public override void RefreshData()
    {
        var form = (CSVCard.Item)Data!;
        Owner.Name = $"Form{form.id}";
        (_parent = _parent.OrNull() ?? Picture(m_kParentRoot))
            .SetReomoteCard(SYSCardSystem.ReSourceCard(form.nParentID), null, null, EBigCardDisplayType.DT_Simple);
        (_form = _form.OrNull() ?? Picture(m_kFormRoot))
            .SetReomoteCard(SYSCardSystem.ReSourceCard(form.id), null, null, EBigCardDisplayType.DT_Simple);

        var parent = SYSCardSystem.Instance().FindOneCard(UIAdvStar.Parents(form).Run().FirstOrDefault());
        var isReady = UIAdvStar.Needs(form, parent).TrueForAll(static need => need.IsMet);
        m_kLabName.text = form.strName.Replace(", ", "\n", StringComparison.Ordinal).Replace("·", "\n", StringComparison.Ordinal);
        m_kLabState.text = ConstString.Lan(parent is null ? "CardStar_NotOwned" : isReady ? "CardStar_Ready" : "CardStar_Owned");
        m_kReady.SetActive(isReady);
    }

    /// <summary>The whole row takes the tap.</summary>
    private static UIRemoteCard Picture(SceneObject root)
    {
        var card = UICardFactory.RemoteCardIn(root);
        card.Owner.Get<BoxCollider>()!.Enabled = false;
        return card;
    }
}

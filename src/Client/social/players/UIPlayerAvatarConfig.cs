using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.UIPlayerAvatarIcon;

namespace Client;

/// <summary>Lets the player try on portraits and frames, and wear those that he has.</summary>
public class UIPlayerAvatarConfig : UIScriptBase
{
    [Layout] public SceneObject m_kPreview;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabState;
    [Layout] public UISprite m_kBtnUse;
    [Layout] public UILabel m_kLabUse;
    [Layout] public UISprite m_kTabIcons;
    [Layout] public UISprite m_kTabFrames;
    [Layout] public UT_UIScrollView m_kList;
    [Layout] public SceneObject m_kItem;

    private readonly List<PlayerAvatarIconData> _entries = [];
    private PlayerAvatarIconData _chosen = new();
    private bool _showsFrames;
    private (int Own, int Collection) _seen;

    private static SYSPlayerAvatarIconSystem Avatars => SYSPlayerAvatarIconSystem.Instance();

    private static (int, int) Changes => (Avatars.GetSelfAvatarDirtyFlag(), Avatars.CollectionChanges);

    private long SecondsLeft => _chosen.nOutDateTime - (long)UT_TimeSystem.Instance().GetServerTime();

    private bool IsOwned => _chosen.bCollected && (_chosen.nOutDateTime == 0 || SecondsLeft > 0);

    /// <summary>What the player wears, with the chosen piece in its place.</summary>
    private SelfAvatar Tried =>
        Avatars.FillSelfAvatar(
            _chosen.nIconCsvId, _chosen.nIconType, _showsFrames ? _chosen.nFrameCsvId : Avatars.GetSelfAvatarData().iAvatarFrame)
        ?? Avatars.GetDefultSelfAvatar();

    public void OnReturn()
    {
        Avatars.RequestSetHint();
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Player_Avatar_Config);
    }

    public void OnUse()
    {
        if (!IsOwned)
        {
            SYSInfoSystem.ToastKey("Avatar_Locked");
        }
        else if (!_chosen.bCurSelect)
        {
            Avatars.RequestChangeAvatar(Tried);
        }
    }

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddCommonWindow2ToPanel(Owner, ConstString.Lan("Avatar_Title"), OnReturn, null,
            ECommonWindowSize.EWS_Big_One);
        UIEventListener.Get(m_kTabIcons.Owner).onClick = _ => ShowPage(false);
        UIEventListener.Get(m_kTabFrames.Owner).onClick = _ => ShowPage(true);
        m_kList.mInitPerFrame = m_kList.mColumn * m_kList.mRow;
        ShowPage(false);
    }

    protected override void OnEveryFrame()
    {
        if (_seen != Changes)
        {
            ReadEntries();
            Choose(_entries.FindIndex(static entry => entry.bCurSelect));
        }
    }

    private static UIPlayerAvatarIcon IconIn(SceneObject holder) =>
        holder.GetBelow<UIPlayerAvatarIcon>() ?? UIManager.Instance().GetPlayerAvatarIcon(holder)!;

    /// <summary>Dark letters on gold, light ones otherwise.</summary>
    private static void Light(UISprite button, bool isLit, string lit, string dim)
    {
        button.Sprite = isLit ? lit : dim;
        button.Owner.GetBelow<UILabel>()!.color = isLit ? new Color(0.29f, 0.16f, 0.05f) : new Color(0.96f, 0.91f, 0.8f);
    }

    private void ShowPage(bool frames)
    {
        _showsFrames = frames;
        m_kTabIcons.Sprite = frames ? "bg_Tab_Tex" : "bg_TabOn_Tex";
        m_kTabFrames.Sprite = frames ? "bg_TabOn_Tex" : "bg_Tab_Tex";
        Avatars.ResetNewFlag(frames ? EAvatarInfoType.EAST_AVATAR_FRAME : EAvatarInfoType.EAST_AVATAR_ICON);
        ReadEntries();
        m_kList.onUpdateItem = (cell, i) => Draw(IconIn(cell), _entries[i]);
        m_kList.SetCloneItemData(m_kItem, _entries, (_, i) => Choose(i));
        m_kList.ResetItemsData(true);
        Choose(_entries.FindIndex(static entry => entry.bCurSelect));
    }

    private void ReadEntries()
    {
        _seen = Changes;
        _entries.Clear();
        _entries.AddRange(_showsFrames ? Avatars.GetAllAvatarFrameUIData() : Avatars.GetAllAvatarIconUIData());
        if (!_showsFrames)
        {
            // A frame with a time limit would grey the entry once its time is over.
            int plain = Avatars.GetDefultSelfAvatar().iAvatarFrame;
            _entries.ForEach(entry => entry.nFrameCsvId = plain);
        }
    }

    private void Draw(UIPlayerAvatarIcon icon, PlayerAvatarIconData entry)
    {
        icon.RefreshData(entry);
        icon.EnableCollider(false);
        icon.UpdateSelect(entry == _chosen);
    }

    private void Choose(int index)
    {
        _chosen = _entries[Math.Max(index, 0)];
        if (_chosen.bNew)
        {
            Avatars.SetCollectArray(_showsFrames ? _chosen.nFrameCsvId : _chosen.nIconCsvId);
        }

        m_kList.UpdateAllItems();
        IconIn(m_kPreview).SetData(Tried);
        (m_kLabName.text, m_kLabDesc.text) = Describe();
        m_kLabState.text = !IsOwned ? ConstString.Lan("Avatar_Locked")
            : _chosen.nOutDateTime == 0 ? ConstString.Lan("Avatar_ForGood")
            : StringHelper.SafeStringFormat(ConstString.Lan("Avatar_DaysLeft"),
                (SecondsLeft + UT_TimeSystem.SecondsPerDay - 1) / UT_TimeSystem.SecondsPerDay);
        m_kLabUse.text = ConstString.Lan(_chosen.bCurSelect ? "Avatar_Worn" : "Avatar_Wear");
        Light(m_kBtnUse, IsOwned && !_chosen.bCurSelect, "Button_Yellow_Tex", "Button_Grey_Tex");
        UIPromptManager.BindPromptForButton(m_kTabIcons.Owner, Avatars.GetNewAvatarIconFlag(), false);
        UIPromptManager.BindPromptForButton(m_kTabFrames.Owner, Avatars.GetNewAvatarFrameFlag(), false);
    }

    private (string Name, string Story) Describe()
    {
        if (!_showsFrames && _chosen.nIconType == (int)EAvatarIconType.EAIT_CARD
            && CSVCard.Instance().GetItem(_chosen.nIconCsvId) is { } card)
        {
            return (card.strName, card.strDesc);
        }

        CSVAvatar.Item? row = _showsFrames ? CSVAvatar.Instance().GetItem(_chosen.nFrameCsvId)
            : _chosen.nIconType == (int)EAvatarIconType.EAIT_SKIN ? SYSPlayerAvatarIconSystem.SkinRow(_chosen.nIconCsvId)
            : CSVAvatar.Instance().GetItem(_chosen.nIconCsvId);
        return (row?.strName ?? "", row?.strOpenDesc ?? "");
    }
}

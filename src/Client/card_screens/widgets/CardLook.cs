using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Words, colours and small habits that all card screens share.</summary>
public static class CardLook
{
    public const int LightLevels = 4;
    public const int Gold = (int)ECardQuality.CQ_Gold;
    public const int Diamond = (int)ECardQuality.CQ_Diamond;
    public const int ShiningStar = (int)ECardQuality.CQ_ShiningStar;

    private const int FirstPlanNumber = 20;
    private const int RoomOfTabs = 208;

    private static readonly string[] _inks = ["f4e7cb", "f4efe2", "c4bfd0", "cfe2f2", "ffd56a", "9fe2ff", "ffa48e"];

    public static ELanguage Language => Game.Instance().OrNull()?.Data?.GetCurrentLanguage(true) ?? ELanguage.en;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public static string InQuality(string text, int quality) => $"[{_inks[Math.Clamp(quality, 0, ShiningStar)]}]{text}[-]";

    public static string Name(Card card) => InQuality(card.Name(), card.Quality());

    /// <summary>Where there is room for one line: the title of a higher form is told by its frame and its face.</summary>
    public static string ShortName(string name) => name.Split(", ")[0];

    public static string Level(int level) => ConstString.LanFormat("Card_Level", level);

    /// <summary>Red when it isn't met.</summary>
    public static string Wanted(string text, bool isMet) => isMet ? text : $"[ff7a6a]{text}[-]";

    /// <summary>For what is there and doesn't count.</summary>
    public static string Faded(string text) => $"[9a8c74]{text}[-]";

    /// <summary>The skill that the general casts: the one won by defying fate before his own.</summary>
    public static SYSBattleSystem.CSVSkillItem? Skill(Card card) =>
        SYSBattleSystem.Instance().GetCSVSkill(card.GetRebelFateSkill() != 0 ? card.GetRebelFateSkill() : card.SkillId(),
            SkillType.NormalSkill);

    /// <summary>Where a held card is at work; empty when it is free. What isn't a general tells its kind.</summary>
    public static string Usage(int guid, CSVCard.Item row)
    {
        if (!SYSCardSystem.IsNormalCard(row.nType))
        {
            return Cards.GetCardUnCommonName(row.nUncommon);
        }

        return Cards.CardUsingState(guid, false) switch
        {
            ECardUsingState.CUS_Commander => ConstString.Lan("GoToBattle"),
            ECardUsingState.CUS_Xianfeng or ECardUsingState.CUS_Junshi or ECardUsingState.CUS_Fujiang =>
                ConstString.Lan("Retinue"),
            ECardUsingState.CUS_Shinv => ConstString.Lan("MaidServant"),
            ECardUsingState.CUS_ShowCard => ConstString.Lan("UI_Representative01"),
            ECardUsingState.CUS_School => ConstString.Lan("UI_School_Notice17"),
            >= ECardUsingState.CUS_Plan1 and <= ECardUsingState.CUS_Plan10 and var plan =>
                SYSBuduiSystem.Instance().GetDefultPlanName((int)plan - FirstPlanNumber),
            _ => "",
        };
    }

    /// <summary>What a long press on a card does while the browser is in front. Unlocking asks first.</summary>
    public static void ToggleLock(int guid, Card? card)
    {
        if (guid == SYSCardSystem.INVALID_GUID || card is null
            || !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_CARD_BROWSE, true))
        {
            return;
        }

        if (SYSCardSystem.IsResCard(card.GetCsvId()))
        {
            SYSInfoSystem.ToastKey("UI_ResCardCantLock");
        }
        else if (card.GetLock())
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_MagicWeapoon08"), () => Cards.OnReqLockCard(guid), null);
        }
        else
        {
            Cards.OnReqLockCard(guid);
        }
    }

    /// <summary>A text tip over the window that the asker stands in, however high that is.</summary>
    public static void ShowTip(Component asker, TipTextData text)
    {
        var manager = UIManager.Instance();
        var window = asker.Transform;
        while (window.Parent is { } above)
        {
            window = above;
        }

        var tip = manager.ShowTip(false, false);
        manager.SetDepth(tip, Math.Max(manager.GetDepth(tip), manager.GetDepth(window.Owner) + 1));
        tip?.Get<UITip>()?.SetCommonText(text, false);
    }

    public static void Play(string sound) => AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, sound, false, 1, "");

    /// <summary>Plays an effect or a clip again that starts when its object is shown.</summary>
    public static void Replay(SceneObject shown)
    {
        shown.SetActive(false);
        shown.SetActive(true);
    }

    /// <summary>Gives a list beside the tabs as many columns as the screen has room for; before it is filled.</summary>
    public static void FitColumns(UT_UIScrollView list)
    {
        var room = UIScreenRoot.ScreenWidth - RoomOfTabs - 2 * UISafeAreaControl.NCutOutHeight;
        list.mColumn = Math.Max(list.mColumn, (int)(room / list.mItemWidth));
    }

    /// <summary>Fills a list from its top. All rows are drawn together: one after the other they would flicker.</summary>
    public static void Fill(UT_UIScrollView list, SceneObject row, System.Collections.IList data,
        UT_UIScrollView.OnClickItem? tap = null)
    {
        list.mInitPerFrame = int.MaxValue;
        list.SetCloneItemData(row, data, tap);
        list.ResetItemsData(true);
    }
}

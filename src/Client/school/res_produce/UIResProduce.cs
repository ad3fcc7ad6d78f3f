using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The estates, and the ways to plunder, to the defence log and to the errands.</summary>
public partial class UIResProduce : UIScriptBase
{
    private const int TitleBackground = 2;
    private const int MinutesOfAnHour = 60;
    private const int Percent = 100;
    private const int IconGap = 25;
    private const int IconRise = 4;
    private const int TechGap = 30;

    private static readonly Color _grey = new(0.7f, 0.7f, 0.7f);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kObjCity;
    [Layout] public UIResProduceUnitItem[] m_kCityItems;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnAttack;
    [Layout] public SceneObject m_kBtnDefend;
    [Layout] public SceneObject m_kBtnTask;
    [Layout] public UIPicture m_kTexBtnTaskBg;
    [Layout] public SceneObject m_kFxTask;
    [Layout] public SceneObject m_kObjProtect;
    [Layout] public UILabel m_kLabProtectTime;
    [Layout] public UILabel m_kLabTechDesc;
    [Layout] public UILabel m_kLabTechDesc2;
    [Layout] public UILabel m_kLabProduceSpeed;
    [Layout] public UILabel m_kLabProduceEvent;
    [Layout] public UILabel m_kLabNeedCardSoul;
    [Layout] public SceneObject m_kObjNeedCardSoul;

    private SCResourceProduceAsset? m_kData;
    private bool m_bTaskOpenFlag = true;
    private long m_uiLastProtectSpan;

    /// <summary>Percent: more production, and less for a search.</summary>
    internal static (int Production, int Plunder) GuildShares =>
        Guild is { } guild && CSVGuildTech.Instance().GetItem((int)guild.level) is { } row
            ? (row.nResourcePercentCount, row.nPlunderPercentCount)
            : (0, 0);

    internal static SysResProduce Manor => SysResProduce.Instance();

    private static GuildDetailInfo? Guild =>
        SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info is { id: not 0 } guild ? guild : null;

    /// <summary>Souls an hour as the screens show them, with what a guild adds.</summary>
    internal static int PerHour(int rate) =>
        (rate * MinutesOfAnHour) + (rate * MinutesOfAnHour * GuildShares.Production / Percent);

    /// <summary>The two tabs of the estates' windows.</summary>
    internal static void ShowTabs(UISprite first, UISprite second, bool isFirst) =>
        (first.Sprite, second.Sprite) = isFirst ? ("ButtonBgG3", "ButtonBgG") : ("ButtonBgG", "ButtonBgG3");

    /// <summary>Changes whenever the estates or the player's assets do.</summary>
    internal static (int, int) Changes() =>
        (PlayerData.Changes(DataTypeIndex.DTI_Res), PlayerData.Changes(DataTypeIndex.DTI_Base_Assets));

    public void refreshUI()
    {
        m_kData = SysResProduce.State;
        var units = m_kData?.arrUnit ?? [];
        m_kLabProduceSpeed.text = $"{PerHour(Manor.GetResProduceRate(-1, true)):N0}{ConstString.Lan("UI_RES_PRODUCE_Time")}";
        m_kLabProduceEvent.text = SysResProduce.WhyMore;
        foreach (var (index, city) in m_kCityItems.Index())
        {
            city.Owner.SetActive(index < units.Count);
            if (index < units.Count)
            {
                city.SetData(units[index], index);
            }
        }

        ShowSearchPrice();
        UIPromptManager.BindPromptForButton(m_kBtnDefend, Manor.HasDefendNotice(), false);
        m_bTaskOpenFlag = units.Take(m_kCityItems.Length).All(static unit => unit.iLevel > 0);
        UIPromptManager.BindPromptForButton(m_kBtnTask, m_bTaskOpenFlag && Manor.HasTaskRewardNotice(), false);
        m_kTexBtnTaskBg.color = m_bTaskOpenFlag ? Color.White : _grey;
        m_kFxTask.SetActive(m_bTaskOpenFlag && (Manor.IsMyTaskFinished()
            || Manor.GetResTaskByType(ETaskShowType.ETST_Process).Count < SysResProduce.Max_ProcessingTask_Count));
    }

    public void OnTitleReturn()
    {
        var manager = UIManager.Instance();
        manager.CloseUI(FULLSCREENUI.UI_RES_PRODUCE);
        if (!manager.IsUIOpened(FULLSCREENUI.UI_Play_Daily))
        {
            manager.ShowUI(FULLSCREENUI.UI_Play_Daily, 0, 0);
        }
    }

    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_RES_PRODUCE);

    protected override void OnCreated() => RenderUtility.LoadUITextureColored(m_kTexBtnTaskBg, "UI/_Word/icon_Res_Task", true);

    protected override void OnFirstFrame()
    {
        var title = UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        if (title != null)
        {
            title.SetTitleType(ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, TitleBackground, false,
                false, 0, 0, 0, false);
            title.SetTitleText(ConstString.Lan("Window_UI_RES_PRODUCE"));
        }

        Guide(GUIDE_TYPE.GT_RES_PROD, Owner);
        UIEventListener.Get(m_kBtnHelp).onClick =
            static _ => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, null, (int)UIHelp.HelpItem.HI_Fengdi, 0);
        UIEventListener.Get(m_kBtnAttack).onClick = _ => OnShowAttackUI();
        UIEventListener.Get(m_kBtnDefend).onClick = _ => OnShowDefendUI();
        UIEventListener.Get(m_kBtnTask).onClick = _ => OnShowTaskUI();
        this.Listen(MessageName.MN_ResProduceFindTarget, RefreshFightUI);
        this.Listen(MessageName.MN_ResState_Update, refreshUI);
        this.ListenToEvent((int)EGameEvent.GE_Revenge_Plunder, OnGERevengePlunder);
        ShowGuildTech();
        this.Watch(Changes, refreshUI);
    }

    protected override void OnEveryFrame()
    {
        ShowProtection();
        m_kObjCity.SetActive(m_kPanelTask == null || !m_kPanelTask.Owner.Active);
    }

    internal static void Guide(GUIDE_TYPE guide, SceneObject parent)
    {
        if (!PlayerData.Instance().IsGuideFinish(guide))
        {
            Game.Instance()?.GetGuide().Show(guide, parent);
        }
    }

    private void ShowGuildTech()
    {
        var (more, less) = GuildShares;
        (m_kLabTechDesc.text, m_kLabTechDesc2.text) = Guild is { } guild
            ? ($"{ConstString.Lan("UI_GuildTechName01")} {ConstString.LanFormat("Card_Level", guild.level)} (+{more}%)",
                $"{ConstString.Lan("UI_GuildTechName02")} {ConstString.LanFormat("Card_Level", guild.level)} (-{less}%)")
            : ("", "");
    }

    private void ShowSearchPrice()
    {
        var label = m_kLabNeedCardSoul;
        label.text = $"{Manor.GetFightPayRes():N0}";
        var place = label.Transform.LocalPosition;
        var icon = place.X - ((label.Transform.LocalScale.X * label.Measure(label.text).X * 0.5f) + IconGap);
        m_kObjNeedCardSoul.Transform.LocalPosition = new Vector3(icon, place.Y + IconRise, 0);
        m_kLabTechDesc2.Transform.LocalPosition = m_kLabTechDesc2.Transform.LocalPosition with { X = icon - TechGap };
    }

    private void ShowProtection()
    {
        var now = (long)UT_TimeSystem.Instance().GetServerTime();
        var left = m_kData is not null && Estates.IsProtected(m_kData, now)
            ? m_kData.lastlosttime + Estates.Protection - now
            : -1;
        m_kObjProtect.SetActive(left >= 0);
        if (left >= 0 && left != m_uiLastProtectSpan)
        {
            m_uiLastProtectSpan = left;
            m_kLabProtectTime.text = left == 0 ? "00:00:00" : UT_TimeSystem.GetFormatTime((ulong)left);
        }
    }
}

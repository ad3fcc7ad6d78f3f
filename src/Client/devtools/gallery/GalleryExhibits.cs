using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.ComRewardPanelType;
using static Client.ECommonWindowSize;
using static Client.GallerySamples;
using static Shared.ERewardType;
using Exhibit = Client.UIGallery.Exhibit;

namespace Client;

/// <summary>The popups that the gallery offers, each opened as a feature would open it.</summary>
internal static class GalleryExhibits
{
    private static readonly (ComRewardPanelType Type, string Name, string Chinese)[] _panels =
    [
        (ECRPT_StageReward, "Stages", "阶段奖励"), (ECRPT_SingleReward, "One reward", "单项奖励"),
        (ECRPT_SpecialReward, "Special", "特别奖励"), (ECRPT_Advertising, "Poster", "活动海报"), (ECRPT_PersonalScore, "Scores", "积分奖励"),
    ];

    public static Exhibit[] Dialogs =>
    [
        new("Question", "询问",
            static () => Manager.ShowConfirmAskUI(Say("Spend 50 diamonds to reset the level?", "是否花费50钻石重置关卡？"), Yes, No)),
        new("One button", "单个按钮",
            static () => Manager.ShowConfirmAskUI(Say("Your army is back from the pass.", "大军已从关隘归来。"), Say("Good", "好"), Yes)),
        new("Long question", "长询问",
            static () => Manager.ShowConfirmAskUI(Story(3), Say("Send them home", "遣返"), Yes, No, Say("Keep them", "留下"), No)),
        new("New name", "起名", static () => AskName("", 100, static () => Say("Reeds", "芦苇骑"))),
        new("Rename", "改名", static () => AskName(Say("Ferry", "渡口营"), -1, null)),
        new("Choose a reward", "选择奖励",
            static () => Manager.ShowChooseRewardUI(Goods(5), static _ => Yes())?.Get<UIChooseReward>()?.SelectItem(1)),
        new("Use goods", "使用道具", static () => Manager.ShowUseGoodsPanelUI(Front, Say("Orders", "军令"), RT_Junling, 0, 1)),
        new("Help", "帮助", static () => Help()),
        new("Consent", "同意条款", static () => Help()?.PrivacyEx(Yes, No)),
        new("Message with a button", "带按钮的消息", static () => Manager.ShowMessageUI(Say("The connection is lost.", "连接已断开。"), Yes)),
        new("Guide to the arms", "兵种指引", static () => Guide(GUIDE_TYPE.GT_RESTRAINT)),
        new("Guide to training", "训练指引", static () => Guide(GUIDE_TYPE.GT_Training)),
        new("Guide to the camera", "视角指引", static () => UIGallery.Load("Devtools/GalleryCamera")),
        new("Waiting", "等待", static () => SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg(0, 0.1f, 6)),
    ];

    public static Exhibit[] Tips =>
    [
        new("Goods", "物品", static () => Tip()?.SetCommonTip(Reward(RT_CardSoul, 0, 120))),
        new("Sources", "获取途径", static () => Tip()?.SetItem((int)RT_CardSoul, 0)),
        new("Usable box", "可用宝箱", static () => Tip()?.SetItem((int)RG_COMMON_BOX, 1)),
        new("Box contents", "宝箱内容", static () => Tip()?.SetBoxTip(Reward(RG_COMMON_BOX, 1))),
        new("Short text", "短文本", static () => Tip()?.SetCommonText(Text(ETipType.ETT_Text, 1), false)),
        new("Long text", "长文本", static () => Tip()?.SetCommonText(Text(ETipType.ETT_Skill, 36), false)),
        new("Two skills", "两项技能", TwoSkills),
        new("List of rewards", "奖励列表",
            static () => Tip()?.SetRewardsTip(new()
            {
                strTitle = Say("Prize pool", "奖池"),
                strContent = Say("One of these will be yours.", "必得其一。"),
                kListData = Goods(14),
            })),
        new("Small text", "小字提示", static () => Tip()?.SetTextReTip(Say("Attack +10 %", "攻击+10%"), null, Vector3.Zero)),
        new("Spirit", "器灵", static () => Tip()?.SetSpiritTip(Reward(RG_Spirit, 12))),
        new("Buy goods", "购买物品", static () => Tip()?.SetBuyGoodsTip(Reward(RT_Junling, 0, 30), Yes, 0)),
        new("Buy a bag", "购买礼包", static () =>
            Tip()?.SetBuyRewardsTip(new() { strTitle = Say("Newcomer's Bag", "新手礼包"), kListData = Goods(4) }, Yes, true)),
    ];

    public static Exhibit[] Notices =>
    [
        new("Notice", "提示消息", static () => Manager.ShowMessageUI(Say("No orders left.", "军令不足。"), MessageBoxType.Normal)),
        new("Great notice", "重要消息",
            static () => Manager.ShowMessageUI(Say("The realm has a new king!", "新君已即位！"), MessageBoxType.Advanced)),
        new("Small message", "飘字", static () => Hub.GetSmallMsg()?.SetData("+120", 0, -120, 0)),
        new("Rewards won", "获得奖励", static () => RewardBox(3)),
        new("Many rewards", "大量奖励", static () => RewardBox(24)),
        new("Reward picture", "奖励图片", static () => Manager.ShowRewardTexUI("UI/Activity/DescAllT_Tex")),
        new("Reward lines", "奖励条", RewardLine),
        new("Reward message", "奖励消息", static () => UIGallery.Load("Prefab/UI_REWARD_MSG_Prefab")
            ?.Get<UIRewardMsg>()?.SetRewardInfo(Say("Task done", "任务完成"), (int)RT_CardSoul, 120, 0)),
        new("Power rises", "战力提升", static () => Manager.ShowZhanliUpUI(8200, 8240)),
        new("New title", "头衔晋升", static () => Manager.ShowZhanliUpUI(1000, 8240)),
    ];

    public static Exhibit[] Windows =>
    [
        .. _panels.Index().Select(static panel =>
            new Exhibit(panel.Item.Name, panel.Item.Chinese, () => RewardWindow(panel.Index))),
        new("Still to come", "未开放窗口", static () => Manager.ShowUI(FULLSCREENUI.UI_RuneLevel, 0, 0)),
        new("Large tabs", "大页签", static () => TabFrame(EWS_Big_One)),
        new("Small tabs", "小页签", static () => TabFrame(EWS_Small_Three)),
        new("Plain frame", "普通窗框", PlainFrame),
        new("Tabs in groups", "分组页签", TabGroups),
        new("Strips", "卷轴", static () => UIGallery.Load("Devtools/GalleryStrips")),
        new("Helpers", "小部件", static () => UIGallery.Load("Devtools/GalleryHelpers")),
        new("Texts", "文字", static () => UIGallery.Load("Devtools/GalleryTexts")),
        new("Moves", "动作", static () => UIGallery.Load("Devtools/GalleryMoves")),
        new("Editions", "各地版本", static () => UIGallery.Load("Devtools/GalleryEditions")),
        new("Loose pieces", "零散部件", static () => UIGallery.Load("Devtools/GalleryLoose")),
        new("Arms", "兵种总览", static () => UIGallery.Load("Devtools/GalleryArms")),
        new("Grounds", "背景", static () => UIGallery.Load("Devtools/GalleryBackdrop")),
    ];

    public static Exhibit[] Tools =>
    [
        new("Stored battles", "战斗记录", static () => UIGallery.Load("Devtools/BattleRecords")),
        new("Watchword", "口令", static () => Manager.ShowUI(FULLSCREENUI.UI_Keyword, 0, 0)),
        new("Whiteboard", "白板", static () => RealTimeWhiteboard.SetByFunction("Frame", static () => $"{FrameTime.FrameCount}")),
        new("Traces", "跟踪记录", static () => DebugOutput.Instance().m_bShow ^= true),
        new("Log to a file", "日志写入文件", LogToFile),
        new("Card pictures", "武将图片", static () => UIGallery.Load("Devtools/CardCapture")),
        new("Ground in tiles", "地面图块", GroundInTiles),
        new("Ground as models", "地形模型", static () => UIGallery.Load("Devtools/Terrain")),
        new("Write places down", "记录布局", static () => Front.OrNull()?.Get<UIDataHelper>().OrNull()?.WriteUIDataInfo()),
        new("Put all back", "恢复布局", static () => Front.OrNull()?.Get<UIDataHelper>().OrNull()?.ReadUIDataInfo()),
        new("What a window shows", "窗口属性", static () => Print.Instance.PrintPropertyInfo(Front!)),
        new("Marching archers", "行军弓手", March),
    ];

    private static UIManager Manager => UIManager.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static SceneObject? Front => Scenes.All<UIGallery>().FirstOrDefault()?.Owner;

    private static UITip? Tip() => Manager.ShowTip(false, false)?.Get<UITip>();

    private static void Yes() => Tell("Confirmed.", "已确认。");

    private static void No() => Tell("Cancelled.", "已取消。");

    private static string Story(int times) =>
        string.Concat(Enumerable.Repeat(Say("They will remember that you asked. ", "他们会记得你曾问过这句话。"), times)).TrimEnd();

    private static TipTextData Text(ETipType type, int length) =>
        new() { eType = type, strTitle = Say("Shield Wall", "盾墙"), strContent = Story(length) };

    private static void AskName(string name, int price, UIMessageBoxInput.OnRandom? random) =>
        Manager.ShowInputUI(Front, Say("Name your troop", "部队命名"), name, null, static _ => Yes(), No, 1, 8, RT_Money, price,
            random, name.Length > 0);

    private static UIHelp? Help() =>
        Manager.ShowUI(FULLSCREENUI.UI_HELP, false, Front, (int)UIHelp.HelpItem.HI_Fengdi, 0)?.Get<UIHelp>();

    /// <summary>Its picture lies over all windows, until Escape or a tap ends it.</summary>
    private static void GroundInTiles()
    {
        var (width, height) = (View.Width, View.Height);
        var (camera, end) = (UIGallery.Load("Devtools/TileCamera"), UIGallery.Load("Devtools/TileCameraEnd"));
        UIEventListener.Get(end!.GetBelow<UIBackKey>()!.Owner).onClick = _ =>
        {
            Scenes.Destroy(camera);
            Scenes.Destroy(end);
            View.SetSize(width, height);
        };
    }

    /// <summary>No screen begins these two by itself.</summary>
    private static void Guide(GUIDE_TYPE guide) => Game.Instance()?.GetGuide().Show(guide, null);

    private static void TwoSkills()
    {
        var (tip, locked) = (Tip(), Text(ETipType.ETT_Skill, 3));
        locked.strUnlock = Say("Opens at advance 3", "进阶3阶开启");
        tip?.SetCommonText(Text(ETipType.ETT_Skill, 4), true);
        tip?.SetCommonText(locked, true);
    }

    private static void RewardBox(int count)
    {
        var box = UIGallery.Load("Prefab/UI_REWARD_Box_Prefab")?.Get<UIRewardBox>();
        box?.SetClosedHandle(() => Scenes.Destroy(box.Owner));
        box?.SetData(Goods(count), Say("Rewards", "获得奖励"), true, false);
    }

    private static void RewardLine()
    {
        var line = new RewardShowData
        {
            strContent = Say("Souls harvested", "收获将魂"),
            strRes = Hub.GetResourceTextureName(RT_CardSoul, 0, 0, 0),
            count = 120,
        };
        if (Manager.IsRewardUIOpen())
        {
            MessageHelper.Broadcast(MessageName.MN_RewardBoxNew_Update, line);
        }
        else
        {
            Manager.ShowRewardUI(line);
        }
    }

    private static void RewardWindow(int tab)
    {
        Manager.ShowCommonRewardUI([.. _panels.Select(static panel => Panel(panel.Type, Say(panel.Name, panel.Chinese)))],
            ConstString.Lan("UI_System_Title04"), tab % 4, 0, EWS_Big_Three);
        Manager.GetStackTopUIObj()?.GetBelow<UICommoneWindow1>()?.SetChoiceBanner(tab);
    }

    /// <summary>Across the city, which the gallery would hide.</summary>
    private static void March()
    {
        const int Across = 3, Archers = 9;
        const float Gap = 1.6f;
        Front.OrNull()?.Get<UIGallery>()!.OnTitleReturn();
        var troop = UIGallery.Load("Devtools/March")!;
        if (Camera.Main.OrNull() is { } camera && Casts.First(camera.ViewRay(new Vector3(.2f, .4f, 0)), out var ground,
            mask: 1 << (int)EnumDefines.ELayer.CityTerrainPick))
        {
            (troop.Transform.Position, troop.Transform.Rotation) =
                (ground.Point, Geo.Facing(camera.Transform.Right with { Y = 0 }));
        }

        for (var i = 0; i < Archers; i++)
        {
            MotorTools.AddChild(troop, UIGallery.Load("Soldier/gongbing_1_Prefab")).OrNull()
                ?.Transform.LocalPosition = new Vector3(i % Across, 0, -i / Across) * Gap;
        }
    }

    /// <summary>Until it is tapped again.</summary>
    private static void LogToFile()
    {
        if (Scenes.All<PrintLogToFile>() is [var log, ..])
        {
            Scenes.Destroy(log.Owner);
            Tell("The file is closed.", "文件已关闭。");
        }
        else
        {
            Scenes.Keep(UIGallery.Load("Devtools/LogFile")!);
            Tell("Everything is written to a file.", "所有日志都会写入文件。");
        }
    }

    private static SceneObject Stage() => UIGallery.Load("Devtools/GalleryStage")!;

    private static void TabFrame(ECommonWindowSize size)
    {
        var stage = Stage();
        Manager.AddCommonWindow1ToPanel(stage, Say("Rankings", "排行榜"), null, () => Scenes.Destroy(stage), size)?.SetCommonData(
        [
            new() { nId = 0, strName = Say("Power", "战力"), strContent = Say("Every hour", "每小时更新") },
            new() { nId = 1, strName = Say("Guilds", "公会"), bShowPrompt = true },
            new()
            {
                nId = 2,
                strName = Say("Arena", "竞技"),
                strContent = Say("Every day", "每日更新"),
                strIcon = "UI/Res/icon_arenachance_Tex",
            },
        ]);
    }

    private static void PlainFrame()
    {
        var stage = Stage();
        Manager.AddCommonWindow2ToPanel(stage, Say("Settings", "设置"), () => Scenes.Destroy(stage), Yes, EWS_Big_Two);
    }

    private static void TabGroups()
    {
        var stage = Stage();
        if (Manager.AddTitleToPanel(stage, RT_ArenaCount, RT_None, RT_None, false) is { } title)
        {
            title.m_kTexBg.depth = 0;
            title.SetTitleName("UI/_Word/icon_Title_Store_Tex");
            title.ShowBtnReturn(true);
            Widgets.UIEventListener.Get(title.m_kBtnReturn).onPress = (_, _) => Scenes.Destroy(stage);
        }

        var tabs = Manager.AddAnchorLeftToPanel(stage);
        tabs?.SetLeftTabData(new Dictionary<TabData, List<TabData>>
        {
            [Tab(Say("Generals", "武将"), 0, -1)] = [Tab(Say("Fine", "高级"), 0, 0), Tab(Say("Kingdoms", "四国"), 0, 1)],
            [Tab(Say("Weapons", "战器"), 1, -1)] = [Tab(Say("Closed", "未开放"), 1, 0)],
            [Tab(Say("Chapters", "章节"), 2, -1)] =
                [.. Enumerable.Range(1, 8).Select(static chapter => Tab(Say($"Chapter {chapter}", $"第{chapter}章"), 2, chapter))],
        }, null, 0, 0);
        tabs?.SetExtraTipActive(1, true);
        tabs?.SetItemLeftTime(1, Say("2 days left", "剩余2天"));

        static TabData Tab(string name, int group, int index) => new()
        {
            strName = name,
            m_nIsBig = index < 0,
            m_nBigIndex = group,
            m_nIndex = index,
            m_bOpen = (group, index) != (1, 0),
        };
    }
}

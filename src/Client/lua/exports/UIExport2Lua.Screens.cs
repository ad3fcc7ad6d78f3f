using System.Numerics;
using Client;
using Engine;
using Lua;
using Shared;
using velmorprotocol;

namespace Script;

public static partial class UIExport2Lua
{
    public static void ShowBuzhenSkillConfig(in LuaArguments a) =>
        SYSBuzhen.Instance().EnterBuzhenScene((EBattleType)a.Int(1), 0, false, false, true, a.Int(2));

    public static void EnterBuzhenScene(in LuaArguments a) => SYSBuzhen.Instance().EnterBuzhenScene(
        (EBattleType)a.Int(1), a.Int(2, 0), a.Bool(3, false), a.Bool(4, false), a.Bool(5, false), a.Int(6, 0));

    /// <summary>Whether giving up the open formation takes a question. The function is called once the player agrees.</summary>
    public static int AsksBeforeOther(in LuaArguments a)
    {
        var other = a.Function(1);
        return a.Return(SYSBuzhen.Instance().AsksBeforeOther(() => other.CallLive()));
    }

    public static void SetBuzhenDataHead(in LuaArguments a) => SYSBuzhen.Instance().SetBuzhenDataHead(
        (ESide)a.Int(1), a.String(2), a.Any(3) as List<int>, a.Any(5) as List<int>, a.Int(4, -1), null);

    public static void SetArenaBuffData(in LuaArguments a) =>
        SYSBuzhen.Instance().SetArenaBuffData(a.Int(1), a.String(2), a.String(3));

    public static void OpenKungfuBuzhen(in LuaArguments a)
    {
        if (a.Count > 4)
        {
            SYSYanwuBuzhen.Instance().SetYanwuPendingFightingInfo(a.Any(2) as List<int> ?? [], a.Float(3), a.String(4), a.Int(5));
        }

        SYSYanwuBuzhen.Instance().OpenBuzhen((YanwuBuzhenMode)a.Int(1));
    }

    public static void ShowKungfuCardTip(in LuaArguments a) => UIManager.Instance().ShowKungfuCardTip(a.Int(1), true);

    public static void EnterGuild(in LuaArguments a)
    {
        UIManager.Instance().EnterGuild(a.Bool(1));
        if (a.Count > 1)
        {
            SYSGuild.Instance().m_eGuildUI = (FULLSCREENUI)a.Int(2);
        }
    }

    public static int ShowGeneralTeamMainUI(in LuaArguments a) =>
        a.Return(UIManager.Instance().ShowGeneralTeamMainUI(a.Find<SceneObject>(3), a.Int(1, 0), a.Int(2, 0)));

    public static int ShowTeamFightChat(in LuaArguments a) => a.Return(UIManager.Instance().ShowTeamFightChat());

    /// <summary>Opens the commanders of the player's troops, starting with the given card.</summary>
    public static void OpenCardOperationUI(in LuaArguments a)
    {
        var (first, parameter) = (a.Int(1), a.Int(2));
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_Card_Operation, true, parameter, 0, null, null)?.Get<UICardOperation>()
            is { } window)
        {
            var troops = PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops ?? [];
            int[] commanders = [.. troops.Take(5).Select(static troop => troop.commandercardguid)];
            window.SetData([.. commanders.SkipWhile(guid => guid != first).Concat(commanders).Where(static guid => guid != 0)
                .Distinct()], false);
        }
    }

    public static void ShowCardOperationUI(in LuaArguments a) => UIManager.Instance().OpenCardOperationUI([a.Int(1)], a.Int(2));

    public static void ShowStoryGuide(in LuaArguments a)
    {
        if (a.Find<CSVStoryGuide.Item>(1) is { } row)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Dialog, false, 0, 0, null, null)?.Get<UIDialog>()?.ShowStoryGuide(row);
        }
    }

    public static int GetTroopPlanName(in LuaArguments a) =>
        a.Return(SYSBuduiSystem.Instance().GetTroopPlanName(SYSBuduiSystem.Instance().GetUsingPlan(), EBattleType.EBT_None));

    public static void ShowBuyGoodsUI(in LuaArguments a) =>
        UIManager.Instance().ShowBuyGoodsUI(a.Find<SceneObject>(1), (ERewardType)a.Int(2), a.Int(3), a.Int(4));

    public static void ShowSkillTip(in LuaArguments a)
    {
        var tip = UIManager.Instance().ShowTip(false, false)?.Get<UITip>();
        var described = a.Count > 2;
        tip?.SetCommonTextForLua(a.Int(1), described ? a.Int(2) : 0, described ? a.Text(3) ?? "" : "");
        if (a.Count > 5)
        {
            tip?.SetCommonTextForLua(a.Int(4), a.Int(5), a.Text(6) ?? "");
        }
    }

    public static void OpenLotteryBorderOneData(in LuaArguments a)
    {
        var (again, closed) = (a.Function(2), a.Function(3));
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_LotteryBorder, false, 1, 0, null, null)?.Get<UILotteryBorder>()
            is { } window)
        {
            window.SetResdata(true, [SYSInfoSystem.Instance().FillResData(a.String(1))], 0);
            window.SetAgainCallBack = () => again?.Call();
            window.SetCloseCallBack = () => closed?.Call();
        }
    }

    public static int IsSystemLimitReward(in LuaArguments a) => a.Return(PlayerData.Instance().IsLimitCanReward(a.Int(1)));

    public static void ShowRewardTip(in LuaArguments a)
    {
        if (a.Find<ResData>(1) is { } reward && UIManager.Instance().ShowTip(false, false)?.Get<UITip>() is { } tip)
        {
            tip.SetCommonTip(reward);
            tip.SetCommonTipPos(Vector2.Zero);
        }
    }

    public static void ShowRewardBoxList(in LuaArguments a) =>
        SYSInfoSystem.Instance().ShowRewardBoxInfo(a.Find<SCNormalRewardInfo>(1));

    /// <summary>Each line of the text is a reward.</summary>
    public static void ShowRewardBoxInfo(in LuaArguments a) =>
        ShowRewardBox((a.Text(1) ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries), a.Text(2), a.Function(3));

    public static void ShowRewardBoxInfoByTable(in LuaArguments a)
    {
        using var rewards = a.Table(1);
        ShowRewardBox(rewards.Pairs().Select(static pair => (string)pair.Value!), a.Text(2), a.Function(3));
    }

    public static void ShowNoticeInfo(in LuaArguments a) =>
        SYSInfoSystem.Instance().ShowNoticeInfo(SYSInfoSystem.Instance().SingleNoticeInfo(a.Find<ResData>(1)), a.Text(2) ?? "");

    public static void CaptureScreen(in LuaArguments a)
    {
        var shown = a.Get<SceneObject>(1);
        var picture = new UT_CaptureCameraParam(shown, (Vector2)a.Any(2)!, a.Text(3) ?? "", a.Int(4), a.String(5));
        shown.Transform.LocalPosition -= new Vector3(0, a.Float(6, 0), 0);
        MessageHelper.Broadcast(MessageName.MN_CAPTURE_SCREEN, picture);
    }

    public static int GetCaptureTex(in LuaArguments a) => a.Return(UT_CaptureCamera.GetCaptureTexture(a.String(1)));

    private static void ShowRewardBox(IEnumerable<string> rewards, string? title, LuaFunction? closed)
    {
        var box = SYSInfoSystem.Instance().ShowRewardBoxInfo([.. rewards.Select(SYSInfoSystem.Instance().FillResData)],
            title ?? "", false, false);
        if (closed is not null)
        {
            box?.SetClosedHandle(() => closed.Call());
        }
    }
}

using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the windows of the team rooms have in common.</summary>
internal static class TeamRooms
{
    private const int InFront = 9;

    /// <summary>How many a room holds; 0 if nobody has said so.</summary>
    public static int Size =>
        CSVGlobalWar.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0))?.nPlayerCountPerRoom
        ?? 0;

    public static void Ask(string key, Action confirm) => AskText(ConstString.Lan(key), confirm);

    public static void AskText(string question, Action confirm) =>
        UIManager.Instance().SetDepth(
            UIManager.Instance().ShowConfirmAskUI(question, () => confirm(), UIManager.Instance().OnCloseConfirmAskUI), InFront);

    public static void ShowHelp(int page) =>
        UIManager.Instance().SetDepth(UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, page, 0, null, null), InFront);

    /// <summary>The answer opens the map.</summary>
    public static void EnterWar() => Wire.Send(new GameEvent(), ProtocolType.CS_REQ_GLOBAL_WAR_INFO);
}

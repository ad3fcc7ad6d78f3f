using Engine;
using Shared;

namespace Client;

/// <summary>Loading tips, and small things that several screens share.</summary>
public partial class SYSInfoSystem
{
    /// <summary>Developers' switch: requests go out though the game thinks the player can't pay.</summary>
    public bool bBuyWithoutCheckOfClient;

    private List<int> m_kListLoadingItem = [];
    private int m_nLastIndex = 1;
    private ELevel ELastScene = ELevel.LVL_Jinzhou;
    private bool m_bAutoFightAnimationPlaying;

    // With the player, since another account on this device hasn't ticked anything.
    private readonly HashSet<(ERewardType Reward, FULLSCREENUI Screen, uint Player)> m_dicDecomposeFlag = [];

    public string strAnnFileName { get; private set; } = "";

    /// <summary>A tip for the loading screen.</summary>
    public string GetLoadingDesc() => m_kListLoadingItem.Count == 0 ? ""
        : CSVLoading.Instance().GetItem(m_kListLoadingItem[Chance.Range(0, m_kListLoadingItem.Count)])?.strDesc ?? "";

    /// <summary>The loading screens' pictures take turns.</summary>
    public int GetLoadingIndex()
    {
        var index = m_nLastIndex > UT_IniConfigSystem.Instance().GetIntValue("Misc", "MaxLoadingCount", 5) ? 1 : m_nLastIndex;
        m_nLastIndex = index + 1;
        return index;
    }

    public bool IsHideAllThingsAboutProgress() => false;

    /// <summary>The scene to return to from the guild.</summary>
    public ELevel GetLastScene() => ELastScene;

    public void SetLastScene(ELevel eLevel) => ELastScene = eLevel;

    /// <summary>Whether a screen decomposes what it wins at once. It holds until the game closes.</summary>
    public bool GetDecomposeFlag(ERewardType eReward, FULLSCREENUI eUIType) =>
        m_dicDecomposeFlag.Contains((eReward, eUIType, PlayerData.Instance().GetPlayerID()));

    public void SetDecomposeFlag(bool bFlag, ERewardType eReward, FULLSCREENUI eUIType)
    {
        var choice = (eReward, eUIType, PlayerData.Instance().GetPlayerID());
        if (bFlag)
        {
            m_dicDecomposeFlag.Add(choice);
        }
        else
        {
            m_dicDecomposeFlag.Remove(choice);
        }
    }

    public bool GetAutoFightAnimationPlaying() => m_bAutoFightAnimationPlaying;

    public void SetAutoFightAnimationPlaying(bool bFlag) => m_bAutoFightAnimationPlaying = bFlag;

    public string GetAllRegionServerName(int nServerId) =>
        CSVTopTeamServerList.Instance().GetName(nServerId, out var name)
            ? name
            : ConstString.Lan("UT_ResProduce20") + Text(nServerId);

    public string GetLocalRegionServerName(int nServerId) =>
        SYSServerSystem.Instance().GetServerNameByID(nServerId) is { Length: > 0 } name
            ? name
            : ConstString.Lan("UT_ResProduce20");

    public bool IsRegionLanguage(int nLanguage) => (int?)Game.Instance()?.Data?.GetCurrentLanguage(true) == nLanguage;

    /// <summary>A market of its own, or any of a group.</summary>
    public bool IsSmarketOpen(int nId)
    {
        var open = SYSSMarket.Instance().GetSmarketList();
        return CSVSMarketGroup.Instance().GetItem(nId) is { } group
            ? Array.Exists(group.arrMarketList, open.Contains)
            : open.Contains(nId);
    }

    public void ChangeBuyWithoutCheckOfClientState()
    {
        bBuyWithoutCheckOfClient = !bBuyWithoutCheckOfClient;
        DebugEx.Log($"bBuyWithoutCheckOfClient = {bBuyWithoutCheckOfClient}");
    }

    public void ShowFileName(string strName) => strAnnFileName = strName;

    private void InitLoadingTips() => m_kListLoadingItem = [.. CSVLoading.Instance().m_kItems.Keys];
}

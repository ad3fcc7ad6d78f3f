using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A view of the guild's cornucopia: how full it is, who has put orders in,
/// and the buttons for doing so and for taking the share.
/// </summary>
public abstract class UICornucopia : Component
{
    private const int MostOfTheSecondPicture = 10;

    [Layout] public SceneObject m_kBtnUse;
    [Layout] public SceneObject m_kBtnReward;
    [Layout(Optional = true)] public SceneObject? m_kBtnClose;
    [Layout(Optional = true)] public SceneObject? m_kHelp;
    [Layout] public UILabel m_kDesc;
    [Layout] public UILabel m_kNews;
    [Layout] public UIPicture m_kTexActivity;

    /// <summary>For no, some and many investors.</summary>
    public string[] strTexName = ["UI/Bg/Cornucopia01_Tex", "UI/Bg/Cornucopia02_Tex", "UI/Bg/Cornucopia03_Tex"];

    public int m_nSGuildActivityFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildActivity);

    private int _seenInvestments = PlayerData.Changes(DataTypeIndex.DTI_GuildCornucopia);

    /// <summary>For some and for many investors.</summary>
    protected abstract SceneObject?[] Effects { get; }

    public void RefreshUI()
    {
        if (GuildLook.Guild.GetGuildActivity() is not { } record)
        {
            return;
        }

        m_kNews.text = string.Concat((record.jubaopen_news ?? []).Select(static line =>
            ConstString.LanFormat("UI_GuildActivityNews", line) + "\n"));
        var investors = (int)record.jubaopen_member_count;
        m_kDesc.text = StringHelper.SafeStringFormat(GetActivityDesc(investors), investors, record.extra_rewards,
            StillNeeded(investors));
    }

    /// <summary>Shows the picture and the effect for this many investors, and gives the words for them.</summary>
    public string GetActivityDesc(int count)
    {
        HideAllFx();
        var state = count == 0 ? 0 : count <= MostOfTheSecondPicture ? 1 : 2;
        RenderUtility.LoadUITextureColored(m_kTexActivity, strTexName[state], true);
        if (state > 0)
        {
            Effects.ElementAtOrDefault(state - 1).OrNull()?.SetActive(true);
        }

        return ConstString.Lan(StillNeeded(count) == 0 ? "Guild_BowlFull" : $"UI_GuildActivityDesc0{state + 3}");
    }

    public void HideAllFx()
    {
        foreach (var effect in Effects)
        {
            effect.OrNull()?.SetActive(false);
        }
    }

    public void OnBtnUse(SceneObject? button) => GuildLook.Guild.OnReqUseOrder();

    public void OnBtnReward(SceneObject? button) => GuildLook.Guild.OnReqReward();

    public void OnClose(SceneObject? button) => Owner.SetActive(false);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnUse).onClick += OnBtnUse;
        UIEventListener.Get(m_kBtnReward).onClick += OnBtnReward;
        if (m_kBtnClose != null)
        {
            UIEventListener.Get(m_kBtnClose).onClick += OnClose;
        }

        RefreshUI();
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSGuildActivityFlag, DataTypeIndex.DTI_GuildActivity))
        {
            RefreshUI();
        }

        if (PlayerData.Moved(ref _seenInvestments, DataTypeIndex.DTI_GuildCornucopia))
        {
            RefreshUI();
        }
    }

    /// <summary>Members that the next extra share takes; 0 when there is no further one.</summary>
    private static int StillNeeded(int investors) => CSVGuildJubaopenExtraReward.Instance().m_kItems.Values
        .Where(row => row.nMemCount > investors).Select(row => row.nMemCount - investors).FirstOrDefault();
}

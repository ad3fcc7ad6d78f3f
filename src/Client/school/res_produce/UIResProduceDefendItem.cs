using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One who came to plunder. The battle can be watched; then there is a reward to take, or revenge.</summary>
public class UIResProduceDefendItem : Component
{
    public const int Max_Warrior_Count = 5;

    private const float PortraitScale = 0.55f;
    private const float AvatarScale = 0.8f;
    private const int OfACard = 2;
    private const int QuestionDepth = 4;

    private static readonly Vector3 _avatarPlace = new(-170, 0, 0);

    [Layout] public SceneObject m_kObjSuccess;
    [Layout] public UILabel m_kLabSName;
    [Layout] public UILabel m_kLabSReward;
    [Layout] public UILabel m_kLabSBattleTime;
    [Layout] public UILabel m_kLabSServer;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public SceneObject m_kObjFail;
    [Layout] public UILabel m_kLabFName;
    [Layout] public UILabel m_kLabFReward;
    [Layout] public UILabel m_kLabFBattleTime;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnRevenge;
    [Layout] public SceneObject m_kBtnReport;

    private readonly List<UIPortraitById> m_kHeadList = [];
    private UIPlayerAvatarIcon? m_kSHeadIcon;
    private string m_sBattleid = "";
    private int m_nPID;
    private EnemyItem? m_kData;

    public void SetData(EnemyItem data, int nType)
    {
        (m_kData, m_nPID, m_sBattleid) = (data, data.iEnemyPID, "");
        Owner.SetActive(m_nPID >= 1);
        if (m_nPID < 1)
        {
            return;
        }

        m_sBattleid = CSVUtility.MakeBattleRecordKey(EBattleType.EBT_RES_PRODUCE_PVP, m_nPID, (int)data.LastTime);
        var isHeld = nType == (int)ERaidResult.Held;
        m_kObjSuccess.SetActive(isHeld);
        m_kObjFail.SetActive(!isHeld);
        var (title, ago) = (SYSInfoSystem.Instance().GetZhanliTitle(data.iMaxZhanli),
            UTF8String.GetTimeDes(UT_TimeSystem.Instance().GetServerTimeSpan((ulong)data.LastTime)));
        if (isHeld)
        {
            (m_kLabSName.text, m_kLabSReward.text, m_kLabSBattleTime.text) = ($"{data.strName} ({title})", $"{data.LostRes:N0}", ago);
            m_kLabSServer.text =
                ConstString.Pair("UI_GuildWar_ServerNoCoin", SYSInfoSystem.Instance().GetLocalRegionServerName(data.serverID));
            UIPromptManager.BindPromptForButton(m_kBtnReward, UIResProduce.Manor.HasDefendReward, false);
            ShowPlayerAvatarIcon(data.WarriorID?.Find(static id => id != 0) ?? 0);
        }
        else
        {
            m_kLabFName.text = ConstString.LanFormat("UT_ResProduce9", data.strName, title);
            (m_kLabFReward.text, m_kLabFBattleTime.text) = ($"{data.LostRes:N0}", ago);
            ShowWarriors();
        }
    }

    public int GetEnemyWarriorCardID(int nIndex) => m_kData?.WarriorID.At(nIndex) ?? 0;

    /// <param name="nShowId">The general who stands for a player without a portrait.</param>
    public void ShowPlayerAvatarIcon(int nShowId)
    {
        if (m_kSHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kObjSuccess) is { } icon)
        {
            (icon.Transform.LocalPosition, icon.Transform.LocalScale, m_kSHeadIcon) =
                (_avatarPlace, new Vector3(AvatarScale), icon);
        }

        m_kSHeadIcon.OrNull()?.SetData(
            m_kData?.avatarInfo ?? SYSPlayerAvatarIconSystem.Instance().GetDefultAvatar(nShowId, OfACard));
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnReport).onClick = _ => OnReport();
        UIEventListener.Get(m_kBtnReward).onClick = _ => OnReward();
        UIEventListener.Get(m_kBtnRevenge).onClick = _ => OnRevenge();
    }

    private void ShowWarriors()
    {
        while (m_kHeadList.Count < Max_Warrior_Count)
        {
            var head = UICardFactory.PortraitIn(m_kGrid.Owner);
            head.Transform.LocalScale = new Vector3(PortraitScale);
            m_kHeadList.Add(head);
        }

        m_kGrid.Reposition();
        foreach (var (place, head) in m_kHeadList.Index())
        {
            var card = GetEnemyWarriorCardID(place);
            head.Owner.SetActive(card >= 1);
            if (card >= 1)
            {
                head.SetId(card, 0, null, 0);
            }
        }
    }

    // Another robber may stand in this row when he answers.
    private void OnReport()
    {
        var battle = m_sBattleid;
        if (battle.Length > 0)
        {
            UIManager.Instance().SetDepth(
                UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UT_ResProduce14"), () => DoShowReport(battle), null),
                QuestionDepth);
        }
    }

    private void DoShowReport(string battle) => RunRoutine(RecordCentre.Fetch(battle,
        static record => SYSBattleSystem.Instance().WatchRecord(record, false, null, true)));

    private void OnReward()
    {
        if (UIResProduceDefend.Settings is not { } settings || m_kData is not { } entry)
        {
            return;
        }

        if ((UIResProduceDefend.Log?.defenceRewardCount ?? 0) < settings.nDefenceSuccessRewardCount)
        {
            UIResProduce.Manor.OnReqGetDefendReward(entry.RecordID);
        }
        else
        {
            SYSInfoSystem.ToastKey("UT_ResProduce18");
        }
    }

    private void OnRevenge()
    {
        if (m_kData is not { } entry)
        {
            return;
        }

        if (SysResProduce.IsFoundPaid)
        {
            UIManager.Instance().SetDepth(
                UIManager.Instance().AskBeforeLoss(ConstString.Lan("UT_ResProduce13"), Avenge, null), QuestionDepth);
        }
        else
        {
            Avenge();
        }

        void Avenge() => UIResProduce.Manor.OnReqRevange(entry.RecordID);
    }
}

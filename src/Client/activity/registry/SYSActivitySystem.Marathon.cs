using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.EActivityrRewardState;

namespace Client;

// The recharge marathon: a daily surprise, a reward for each day on which enough was recharged, and one for all of them.
public partial class SYSActivitySystem
{
    private const int FinalRow = 31;
    private const int NotOpen = -1;

    private readonly Dictionary<int, List<ComRewardData>> m_kDicRechargeMarathonReward = [];
    private readonly Dictionary<int, GameEvent> m_kDicRechargeRewardMsg = [];

    public void OnRechargeMarathon(GameEvent? state)
    {
        if (state?.intparam is not [var id, _, ..] || Row(id) is not { } row)
        {
            return;
        }

        if (!m_kDicRechargeMarathonReward.ContainsKey(id))
        {
            m_kDicRechargeMarathonReward[id] = MarathonRows(row);
        }

        var isKnown = m_kDicRechargeRewardMsg.ContainsKey(id);
        m_kDicRechargeRewardMsg[id] = state;
        if (isKnown)
        {
            MessageHelper.Broadcast(MessageName.MN_RechargeMarathonRefresh);
        }
        else
        {
            UpdataRechargeMarathon(id);
        }
    }

    /// <summary>Works out what each row shows, from the server's last message and today's date.</summary>
    public void UpdataRechargeMarathon(int nActivityID)
    {
        if (m_kDicRechargeRewardMsg.GetValueOrDefault(nActivityID) is not { } state
            || m_kDicRechargeMarathonReward.GetValueOrDefault(nActivityID) is not [var daily, .. var days, var final])
        {
            return;
        }

        daily.eState = IsToday(Time(0)) ? EABT_Finish : EABT_Enable;
        var (taken, done, recharged) = (Number(1), Number(2), Number(3));
        var (isNewDay, isReached) = (!IsToday(Time(1)), false);
        for (var day = 1; day <= days.Count; day++)
        {
            var row = days[day - 1];
            if (Accumulation.IsTaken(taken, day - 1))
            {
                (row.eState, row.nMyValue) = (EABT_Finish, row.nNeedValue);
                isReached |= day == done + 1;
            }
            else if (day <= done)
            {
                (row.eState, row.nMyValue) = (EABT_Enable, row.nNeedValue);
            }
            else if (day > done + 1)
            {
                (row.eState, row.nMyValue) = (EABT_Disable, day == done + 2 && isNewDay && isReached ? 0 : NotOpen);
            }
            else
            {
                isReached = recharged >= row.nNeedValue;
                (row.eState, row.nMyValue) = isReached ? (EABT_Enable, recharged) : (EABT_Disable, isNewDay ? 0 : recharged);
            }

            row.strTitle = row.eState != EABT_Disable ? ConstString.LanFormat("UI_RechargeMarathon_Day_Finish", day)
                : row.nMyValue == NotOpen ? ConstString.LanFormat("UI_RechargeMarathon_Day_NoOpen", day)
                : ConstString.LanFormat("UI_RechargeMarathon_Day", day, $"[E71C1C]{row.nMyValue}[-]", row.nNeedValue);
        }

        var all = done + (done < days.Count && days[done].eState != EABT_Disable ? 1 : 0);
        final.strTitle = ConstString.LanFormat("UI_AllDay_Surprise", all, days.Count);
        final.eState = Time(2) != 0 ? EABT_Finish : all >= days.Count ? EABT_Enable : EABT_Disable;

        int Number(int place) => state.intparam!.ElementAtOrDefault(place);
        long Time(int place) => state.uintparam?.ElementAtOrDefault(place) ?? 0;
    }

    /// <param name="kParam">What is claimed.</param>
    public void OnGetRechargeMarathonReward(int nActivityID, int nDay, List<int> kParam) => Ask(
        new GameEvent { eventtype = kParam[0], intparam = [nActivityID, nDay] }, ProtocolType.CS_ACTIVITY_EVENT,
        ProtocolType.SC_RECHARGE_MARATHON);

    private static bool IsToday(long time) =>
        SYSInfoSystem.Instance().GetSubtracDay(time, (long)UT_TimeSystem.Instance().GetServerTime()) == 0;

    private List<ComRewardData> MarathonRows(CSVActivity.Item row)
    {
        var (needed, letters) = (row.strParam1.Split('|'), row.strParam2.Split('|'));
        var daily = New(row.nParam1, 0, EMarathonReward.DailySurprise, 1);
        (daily.strTitle, daily.eState, daily.nMyValue) = (ConstString.Lan("UI_EveryDay_Surprise"), EABT_Enable, 1);
        return
        [
            daily,
            .. needed.Select((amount, day) =>
                New(Value(letters.ElementAtOrDefault(day)), day, EMarathonReward.Day, Value(amount))),
            New(row.nParam2, FinalRow, EMarathonReward.FinalSurprise, needed.Length),
        ];

        static int Value(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

        ComRewardData New(int letter, int day, EMarathonReward reward, int need) => new()
        {
            kListData = letter == 0 ? [] : SYSInfoSystem.Instance().FillMailAttachment(letter),
            kListIntParams = [row.id, day, (int)reward],
            nNeedValue = need,
            m_kEventClickButton = OnGetRechargeMarathonReward,
        };
    }
}

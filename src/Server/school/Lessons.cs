using Shared;
using velmorprotocol;
using static Shared.ESchoolOp;

namespace Server;

/// <summary>The school at work: its fields, the generals who learn there, and its own upgrades.</summary>
internal static class Lessons
{
    private const int Fields = 2;

    // How often a half of each ESchoolQuailty is taught.
    private static readonly int[] _odds = [0, 8, 4, 2, 1];

    public static void Register(Routes routes)
    {
        On(ESO_Unlock, Unlock);
        On(ESO_Train, Train);
        On(ESO_CancelTrain, (turn, request) => Empty(Busy(turn, request)));
        On(ESO_TrainEndAtOnce, FinishNow);
        On(ESO_Train_End, Decide);
        On(ESO_Upgrade, (turn, _) => Upgrade(turn));
        On(ESO_Upgrade_End, (turn, _) => EndUpgrade(turn));
        On(ESO_UpgradeEndAtOnce, (turn, _) => UpgradeNow(turn));

        void On(ESchoolOp operation, Action<Turn, GameEvent> run) =>
            routes.On(ProtocolType.CS_SCHOOL, operation, Opened(run), Send);
    }

    private static Action<Turn, GameEvent> Opened(Action<Turn, GameEvent> run) => (turn, request) =>
    {
        Limits.Require(turn, ELimitIndex.LI_School);
        run(turn, request);
    };

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_SCHOOL_INFO, School.Of(turn.Player));

    private static void Unlock(Turn turn, GameEvent request)
    {
        var (fields, field) = (School.Of(turn.Player).kFields!, request.Number(0));
        Refusal.Unless(field is >= 0 and < Fields, Refusal.Malformed);
        Refusal.Unless(!fields.Exists(open => open.iFieldId == field), Refusal.AlreadyDone);
        Refusal.Unless(Power.Of(turn.Player) >= Settings.nUnlockZhanliLimit, "School_Refused_Weak");
        Assets.Pay(turn, ERewardType.RT_Money, Settings.nUnlockDiamond);
        Assets.Send(turn);
        fields.Add(new SchoolFieldInfo { iFieldId = field });
    }

    private static void Train(Turn turn, GameEvent request)
    {
        var (field, card, kept) = (Field(turn, request), Cards.Own(turn, request.Number(1)), request.Number(2));
        Refusal.Unless(field.iCardId == 0, "School_Refused_FieldTaken");
        Refusal.Unless(!School.Uses(turn.Player, card.guid), "School_Refused_AlreadyThere");
        Refusal.Unless(SchoolPrices.CanLearn(card), "School_Refused_NoPupil");
        var known = CSVSchoolSkillItem.Instance().GetItem(card.schoolSkillId);
        Refusal.Unless(kept is >= 0 and <= (int)ESchoolSkillType.ESST_Self && (kept == 0 || known is not null),
            Refusal.Malformed);

        Pay(turn, kept == 0 ? Settings.sTrainCostRes : Settings.sTrainCostResKeep);
        var taught = CSVSchoolSkillItem.Instance().m_kItems.Values.Where(row => row.id != card.schoolSkillId && kept switch
        {
            (int)ESchoolSkillType.ESST_Team => SchoolSkills.HasSameTeamSkill(row, known!),
            (int)ESchoolSkillType.ESST_Self => SchoolSkills.HasSamePersonalSkill(row, known!),
            _ => true,
        });
        (field.iCardId, field.iKeepState) = (card.guid, kept);
        field.iSkillId = (uint)turn.Random.Pick(taught, static row => _odds.At(row.nQuality) * _odds.At(row.nQualitySelf))!.id;
        field.iTrainEndTime = (uint)(turn.Now + SchoolPrices.Lesson(card, School.Of(turn.Player).iLevel));
    }

    private static void FinishNow(Turn turn, GameEvent request)
    {
        var field = Busy(turn, request);
        PayForHaste(turn, field.iTrainEndTime);
        field.iTrainEndTime = (uint)turn.Now;
    }

    private static void Decide(Turn turn, GameEvent request)
    {
        var field = Busy(turn, request);
        Refusal.Unless(IsOver(turn, field.iTrainEndTime), "School_Refused_StillTraining");
        if (request.Number(1) != 0)
        {
            var card = Cards.Own(turn, field.iCardId);
            card.schoolSkillId = (int)field.iSkillId;
            turn.Send(ProtocolType.SC_CARD_SCHOOL_INFO, card.guid, card.schoolSkillId);
        }

        Empty(field);
    }

    private static void Upgrade(Turn turn)
    {
        var school = School.Of(turn.Player);
        Refusal.Unless(school.iUpgradeEndTime == 0, Refusal.AlreadyDone);
        var next = Next(school);
        Pay(turn, next.strResCost);
        school.iUpgradeEndTime = (uint)(turn.Now + next.strUpgradeTime);
    }

    private static void EndUpgrade(Turn turn)
    {
        var school = School.Of(turn.Player);
        if (school.iUpgradeEndTime != 0 && IsOver(turn, school.iUpgradeEndTime))
        {
            Rise(school);
        }
    }

    private static void UpgradeNow(Turn turn)
    {
        var school = School.Of(turn.Player);
        Refusal.Unless(school.iUpgradeEndTime != 0, Refusal.AlreadyDone);
        PayForHaste(turn, school.iUpgradeEndTime);
        Rise(school);
    }

    private static void Rise(SchoolInfo school) => (school.iLevel, school.iUpgradeEndTime) = ((uint)Next(school).nLevel, 0);

    private static CSVSchoolUpgrade.Item Next(SchoolInfo school) =>
        CSVSchoolUpgrade.Instance().m_kItems.Values.FirstOrDefault(row => row.nLevel == school.iLevel + 1)
        ?? throw new Refusal(Refusal.AtHighest);

    private static CSVSchoolConf.Item Settings => CSVSchoolConf.Instance().GetItem(SchoolPrices.SettingsRow)!;

    private static SchoolFieldInfo Field(Turn turn, GameEvent request) =>
        School.Of(turn.Player).kFields!.Find(field => field.iFieldId == request.Number(0)) ?? throw new Refusal(Refusal.NotOpen);

    private static SchoolFieldInfo Busy(Turn turn, GameEvent request) =>
        Field(turn, request) is { iCardId: not 0 } field ? field : throw new Refusal(Refusal.Gone);

    private static void Empty(SchoolFieldInfo field) =>
        (field.iCardId, field.iTrainEndTime, field.iSkillId, field.iKeepState) = (0, 0, 0, 0);

    private static bool IsOver(Turn turn, uint end) => turn.Now + School.ClockDrift >= end;

    private static void PayForHaste(Turn turn, uint end)
    {
        foreach (var price in Rewards.Read(Settings.sBaseRes))
        {
            Assets.Pay(turn, price.Kind, (long)price.Count * SchoolPrices.MinutesToPay(end - turn.Now), price.Parameter);
        }

        Assets.Send(turn);
    }

    private static void Pay(Turn turn, string cost)
    {
        Rewards.Read(cost).ForEach(price => Assets.Pay(turn, price.Kind, price.Count, price.Parameter));
        Assets.Send(turn);
    }
}

using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the systems know of the player, as the rules of power ask for it.</summary>
/// <param name="isKungfu">The kungfu mode lends its own tech.</param>
/// <param name="guid">The general in whose place a changed one is held, as if it had come to that already.</param>
internal sealed class OwnHoldings(bool isKungfu, int guid = 0, Card? changed = null) : IHoldings
{
    public SCDataTroops? Plan => Troops.GetTroopData(Troops.GetUsingPlan());

    public EquipmentAsset? Equipment => Troops.GetEquipmentAsset();

    public int SchoolLevel => SYSSchool.Instance().GetSchoolLevel();

    public (int Experience, int Rank) BattleArray =>
        (SYSBattleArraySystem.Instance().GetBattleArrayExp(),
            SYSBattleArraySystem.Instance().GetSCBattleArrayInfo()?.battleArrayRank ?? 0);

    private static SYSBuduiSystem Troops => SYSBuduiSystem.Instance();

    public OneCard? Card(int wanted) =>
        (changed is not null && wanted == guid ? changed : SYSCardSystem.Instance().FindOneCard(wanted))?.Record;

    public (OneMagicWeapon Record, SpiritBonus Spirits)? Weapon(int guid) =>
        SYSMagicWeapon.Instance().GetMagicWeapon(guid) is { } weapon ? (weapon.Record, weapon.Spirits) : null;

    public WornRune? Rune(int guid) => SYSRuneSystem.Instance().GetOneRune(guid)?.Worn();

    public TrainingCardData? Training(int guid) => SysTrainingWarrior.Instance().GetTrainingCardData(guid);

    public SCDataSoldiresTech.OneSoldireTech? Tech(int arm) => TechSystem.Learned((EMiliType)arm, isKungfu);

    public (int Level, int Bound) Formation(int id) => (Troops.GetBattleFormationLevel(id), Troops.GetBattleFormationBind(id));
}

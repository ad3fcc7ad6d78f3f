using Shared;

namespace Client;

/// <summary>A troop of the drill: a commander with four followers and a weapon.</summary>
public class YanwuTroopInfo
{
    private const int Followers = 4;

    public YanwuTroopInfo(int zhuJiangCsvId, List<YanwuSuicongInfo> suicongList, int weaponCsvId, int trainingInfo)
    {
        if (suicongList.Count != Followers)
        {
            throw new ArgumentException("Suicong list count != 4");
        }

        (ZhuJiangCsvId, SuicongList, WeaponCsvId, TrainingInfo) = (zhuJiangCsvId, suicongList, weaponCsvId, trainingInfo);
    }

    /// <summary>0 for an empty troop.</summary>
    public int ZhuJiangCsvId { get; set; }

    /// <summary>Forward, counsellor, assistant, maid.</summary>
    public List<YanwuSuicongInfo> SuicongList { get; set; }

    /// <summary>A row of CSVKungfuWeaponCard; 0 for none.</summary>
    public int WeaponCsvId { get; set; }

    /// <summary>A soldier tech of the commander's arm.</summary>
    public int TrainingInfo { get; set; }

    /// <summary>The troop of a commander who has just been chosen.</summary>
    public static YanwuTroopInfo Of(int commander, int training) =>
        new(commander, YanwuSuicongInfo.GenerateFourDefaultSuicong(), 0, training);

    public YanwuTroopInfo Clone() =>
        new(ZhuJiangCsvId, [.. SuicongList.Select(static s => s.Clone())], WeaponCsvId, TrainingInfo);

    public bool Employs(int card) => ZhuJiangCsvId == card || SuicongList.Exists(follower => follower.CsvId == card);
}

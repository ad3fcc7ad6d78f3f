namespace Client;

/// <summary>A troop of the drill mode.</summary>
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

    public int WeaponCsvId { get; set; }

    /// <summary>A soldier tech of the commander's arm.</summary>
    public int TrainingInfo { get; set; }

    public YanwuTroopInfo Clone() => new(ZhuJiangCsvId, [.. SuicongList.Select(static s => s.Clone())], WeaponCsvId, TrainingInfo);
}

using Shared;
using static Shared.EGuanQiaType;

namespace Client;

/// <summary>Which chapters have stars enough for a chest that is still closed.</summary>
public partial class SYSLevelSystem
{
    private (int Stars, int Chests, int Masters) _chestsKnown;

    // Red dots ask for these again and again.
    private List<(EGuanQiaType Kind, int Map)>? _chapters;

    private List<(EGuanQiaType Kind, int Map)> ChaptersWithChest
    {
        get
        {
            var now = (PlayerData.Changes(DataTypeIndex.DTI_Level), m_nDirtyFlag, m_nSpeedTuituDirtyFlag);
            if (_chapters is null || now != _chestsKnown)
            {
                (_chestsKnown, _chapters) = (now, [.. FindChests()]);
            }

            return _chapters;
        }
    }

    /// <summary>The holiday's are in its own window.</summary>
    public bool HasChest() => ChaptersWithChest.Exists(static chapter => chapter.Kind != CQ_Holiday);

    public bool HasChest(EGuanQiaType kind) => ChaptersWithChest.Exists(chapter => chapter.Kind == kind);

    public bool HasChest(EGuanQiaType kind, int map) => ChaptersWithChest.Contains((kind, map));

    private IEnumerable<(EGuanQiaType Kind, int Map)> FindChests()
    {
        foreach (var chapter in CSVLevel.Instance().m_kItems.Values
            .GroupBy(static level => (Kind: (EGuanQiaType)level.nType, level.nMap)))
        {
            var (kind, map) = chapter.Key;
            var closed = kind switch
            {
                GQ_Normal or GQ_Hell or CQ_Holiday =>
                    Chests(ERewardBoxType.ERB_TUITU, map).Where(chest => !HasGetReward(chest.nIndex)),
                GQ_Master => Chests(ERewardBoxType.ERB_MASTERTUITU, map).Where(chest => !HasMastersReward(chest.nIndex)),
                _ => [],
            };
            if (closed.MinBy(static chest => chest.nLimit) is { } next
                && chapter.Sum(level => Data.GetLevelStar(level.nSectionID, level.nType)) >= next.nLimit)
            {
                yield return chapter.Key;
            }
        }

        // The speed trial is one chapter and has the masters' levels.
        var stars = Enumerable.Range(0, CampaignLevels.PerMasterChapter).Sum(static k => Data.GetLevelStar(k, (int)GQ_Speed));
        if (Chests(ERewardBoxType.ERB_SPEEDTUITU, -1).Zip(m_nSpeedTuituStatus)
            .Any(chest => !chest.Second && stars >= chest.First.nLimit))
        {
            yield return (GQ_Speed, 0);
        }
    }
}

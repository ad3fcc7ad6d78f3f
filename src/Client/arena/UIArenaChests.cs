using Engine;
using Shared;

namespace Client;

/// <summary>The chests that a day in an arena opens, on a bar.</summary>
public class UIArenaChests : Component
{
    private const float Length = 340;

    private UINormalSliderBox? _bar;

    /// <param name="opened">The chests that are open, as bits by their places.</param>
    /// <param name="open">Gets the place of the chest.</param>
    public void Show(EArenaChests arena, int progress, int opened, Action<int> open)
    {
        _bar = _bar.OrNull() ?? UIManager.Instance().GetNormalSliderBoxUI(Owner);
        _bar.OrNull()?.SetSliderType(0, "ProgressBarBg02", "ProgressBarFg11", true);
        _bar.OrNull()?.SetData(SYSInfoSystem.Instance().GetPhaseRewardCsvItem(ERewardBoxType.ERB_ARENA, (int)arena), progress,
            SYSTopArenaSystem.Instance().ConvertBinaryToString(opened), default, Length,
            (_, chest) => open(CSVPhaseReward.Instance().GetItem(chest)!.nIndex));
    }
}

/// <summary>Those of the top arena.</summary>
public class UITopArenaChests : UIArenaChests
{
    protected override void OnFirstFrame() => this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_TopArenaAesst), Draw);

    private void Draw()
    {
        if (SYSTopArenaSystem.Instance().GetSCTopArenaData() is { } state)
        {
            Show(EArenaChests.TopArena, state.iBattleCount, state.iActiveReward,
                static chest => SYSTopArenaSystem.Instance().ReqGetReward((int)ETopArenaReward.Active, chest));
        }
    }
}

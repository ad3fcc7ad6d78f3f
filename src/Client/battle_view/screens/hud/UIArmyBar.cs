using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>How many men one side has left, so that a glance tells who is losing.</summary>
public class UIArmyBar : Component
{
    /// <summary>Share of the bar a second by which the pale trail follows a loss.</summary>
    private const float TrailSpeed = 0.12f;

    [Layout] public ESide Side;
    [Layout] public UISprite Fill;
    [Layout] public UISprite Trail;
    [Layout] public UILabel Count;

    private (long Left, long All) _shown;

    protected override void OnEveryFrame()
    {
        if (BattleState.GetBattlefield()?.GetWarriors()?.GetMilitary(Side) is not { } army)
        {
            return;
        }

        var (left, all) = (0f, 0f);
        foreach (var warrior in army.m_Warriors.Values)
        {
            if (!warrior.IsCreature())
            {
                left += Math.Max(0, warrior.GetHP());
                all += warrior.GetHPInit();
            }
        }

        Fill.Filled = all > 0 ? left / all : 0;
        Trail.Filled = Math.Max(Fill.Filled, Trail.Filled - (TrailSpeed * FrameTime.Delta));
        if (_shown != ((long)left, (long)all))
        {
            _shown = ((long)left, (long)all);
            Count.text = $"{StringHelper.NumberSpilt(_shown.Left)}/{StringHelper.NumberSpilt(_shown.All)}";
        }
    }
}

using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A button of the main screen. When it first appears, the adviser says what it is for.</summary>
public class UINewButton : Component
{
    /// <summary>The key of its caption; what the adviser says has the same key with "New_" before it.</summary>
    [Layout] public string Key = "";

    private const char Between = ' ';

    private const float ReadingTime = 4;

    /// <summary>Over the houses, between all buttons.</summary>
    private static readonly Vector2 _place = new(-60, 200);

    private static string List => $"ButtonsSeen{PlayerData.Instance().GetPlayerID()}";

    private static string[] Seen => Prefs.Text(List).Split(Between);

    /// <summary>
    /// Speaks of the next button that the player hasn't seen yet. Those of his first visit he finds out for himself,
    /// and the guides lead him to them.
    /// </summary>
    /// <param name="buttons">All that he has, in sight or not.</param>
    /// <param name="isFree">Whether nothing else has his attention.</param>
    public static void Introduce(IEnumerable<UINewButton> buttons, Func<bool> isFree)
    {
        var fresh = buttons.Select(static button => button.Key).Except(Seen).ToList();
        var next = Prefs.Has(List) ? fresh.Find(static key => ConstString.Has($"New_{key}")) : null;
        if (next is null && fresh.Count > 0)
        {
            Remember(fresh);
        }
        else if (next is not null && !SYSInfoSystem.Instance().HasGuideNotice)
        {
            SYSInfoSystem.Instance().AddGuideNotice(new GuideNotice
            {
                m_strTexName = "Character/Npc/head1",
                m_strTitleName = ConstString.Lan(next),
                m_strContent = ConstString.Lan($"New_{next}"),
                m_kPlace = _place,
                m_fStay = ReadingTime,
                m_kWhile = isFree,
                m_kSaid = () => Remember([next]),
            });
        }
    }

    /// <summary>A player who has used a button needs no explanation.</summary>
    protected override void OnFirstFrame() => UIEventListener.Get(Owner).onClick += _ =>
    {
        if (Prefs.Has(List) && !Seen.Contains(Key))
        {
            Remember([Key]);
        }
    };

    private static void Remember(IEnumerable<string> keys) =>
        Prefs.Set(List, string.Join(Between, keys.Prepend(Prefs.Text(List))).Trim());
}

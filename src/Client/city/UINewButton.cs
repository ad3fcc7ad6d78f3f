using Engine;

namespace Client;

/// <summary>A button of the main screen. When it first appears, the adviser has a word about it.</summary>
public class UINewButton : Component
{
    /// <summary>The key of its caption; the adviser's word has the same with "New_" before it.</summary>
    [Layout] public string Key = "";

    private const char Between = ' ';

    /// <summary>
    /// Speaks of all buttons that the player hasn't seen yet. Those of his first visit he finds out for himself,
    /// and the guides lead him to them.
    /// </summary>
    /// <param name="buttons">All that he has, in sight or not.</param>
    public static void Introduce(IEnumerable<UINewButton> buttons)
    {
        var list = $"ButtonsSeen{PlayerData.Instance().GetPlayerID()}";
        var isFirstVisit = !Prefs.Has(list);
        var seen = Prefs.Text(list).Split(Between, StringSplitOptions.RemoveEmptyEntries);
        var fresh = buttons.Select(static button => button.Key).Except(seen).ToList();
        if (fresh.Count == 0)
        {
            return;
        }

        Prefs.Set(list, string.Join(Between, seen.Concat(fresh)));
        foreach (var key in fresh.Where(key => !isFirstVisit && ConstString.Has($"New_{key}")))
        {
            SYSInfoSystem.Instance().AddGuideNotice("Character/Npc/head1", ConstString.Lan(key), ConstString.Lan($"New_{key}"), "");
        }
    }
}

using System.Diagnostics.CodeAnalysis;
using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>The general, weapon or rune that a line brings along: its name in colour, and its tip.</summary>
internal static class ChatAttachment
{
    private static readonly (string Card, string Weapon) _onPaper = ("[FF0033]", "[0000FF]"),
        _onLacquer = ("[f64848]", "[66c5fc]");

    private const string RuneColour = "[0000FF]", ColourEnd = "[-]";

    public static bool Is(ChatMsg msg) => msg.items is [_, ..];

    /// <summary>The text with the thing's bracketed name in its colour, whatever that of the other words is.</summary>
    public static string Coloured(ChatMsg msg, string text, bool isOnPaper)
    {
        var (said, colours) = (msg.strContent ?? "", isOnPaper ? _onPaper : _onLacquer);

        // The name of a shared rune comes coloured already, for paper.
        var isNamedInColour = said.StartsWith(RuneColour, StringComparison.Ordinal);
        var (name, colour) =
            Has<SingleCard>(msg, EChatItemType.ECIT_Card, out var card) ? (CardOf(msg, card).Name(), colours.Card)
            : Has<OneMagicWeapon>(msg, EChatItemType.ECIT_Weapon, out var weapon)
                ? (NameOf(SYSMagicWeapon.Instance().ParseWeapon(weapon, true)), colours.Weapon)
            : isNamedInColour && Has<Item>(msg, EChatItemType.ECIT_Rune, out var rune)
                ? (SYSRuneSystem.Instance().GetRuneNameByCsvID(rune.iCsvId), colours.Weapon)
            : ("", "");
        if (name.Length == 0)
        {
            return text;
        }

        var written = $"[{name}]";
        if (isNamedInColour && said.IndexOf(ColourEnd, StringComparison.Ordinal) is > 0 and var end)
        {
            var plain = said[RuneColour.Length..end];
            text = text.Replace(said[..(end + ColourEnd.Length)], plain, StringComparison.Ordinal);
            said = plain + said[(end + ColourEnd.Length)..];
        }

        // The name may be in the sender's language; then it stands at the beginning of the line.
        written = !said.Contains(written, StringComparison.Ordinal) && said.StartsWith('[')
            ? said[..(said.IndexOf(']') + 1)]
            : written;

        // "[Sword]" doesn't name a "Sword+3".
        return written.Length == 0 || name.StartsWith($"{written[1..^1]}+", StringComparison.Ordinal) ? text
            : text.Replace(written, $"[c]{colour}[{name}][-][/c]", StringComparison.Ordinal);
    }

    /// <summary>"Sword+3", without the colours that a name may carry.</summary>
    public static string NameOf(MagicWeapon? weapon) => weapon is null ? ""
        : Widgets.TextMarks.Remove(weapon.GetName() ?? "") + (weapon.GetEnhanceLev() > 0 ? $"+{weapon.GetEnhanceLev()}" : "");

    public static void Open(ChatMsg msg, int depth)
    {
        var (screens, runes) = (UIManager.Instance(), SYSRuneSystem.Instance());
        if (Has<Item>(msg, EChatItemType.ECIT_Rune, out var rune) && runes.GetUIRuneTip(true) is { } runeTip)
        {
            screens.SetDepth(runeTip.Owner, depth);
            runeTip.SetData(runes.ParseRune(rune), true, true, 0, true);
        }
        else if (Has<OneMagicWeapon>(msg, EChatItemType.ECIT_Weapon, out var weapon)
            && screens.ShowTip(false, false).OrNull() is { } weaponTip)
        {
            screens.SetDepth(weaponTip, depth);
            weaponTip.Get<UITip>()?.SetWeapon(SYSMagicWeapon.Instance().ParseWeapon(weapon, true));
        }
        else if (Has<SingleCard>(msg, EChatItemType.ECIT_Card, out var card)
            && ResourceMgr.SyncLoadResource("Prefab/UI_Card_Tip_Prefab", true, false).OrNull() is { } cardTip)
        {
            screens.SetDepth(cardTip, depth);
            cardTip.Get<UICardTip>()?.SetData(card, CardOf(msg, card), 0, false, false);
        }
    }

    /// <summary>The second entry only names the general's skin.</summary>
    private static Card CardOf(ChatMsg msg, SingleCard record) =>
        new(record.cardID, record.caredLevel, record.cardAdvLevel, msg.items!.ElementAtOrDefault(1)?.iType ?? 0, 0, 0);

    private static bool Has<T>(ChatMsg msg, EChatItemType kind, [NotNullWhen(true)] out T? record) where T : class
    {
        record = msg.items is [{ item: { } bytes } first, ..] && first.iType == (int)kind
            ? NetReciever.DeserializeResetPosition<T>(new MemoryStream(bytes), true) : null;
        return record is not null;
    }
}

using Client;
using Engine;
using Shared;
using velmorprotocol;

namespace Benchmarks;

/// <summary>The window of all weapons with a full bag. Needs the content that ./play makes.</summary>
internal static class WeaponList
{
    private const float Step = 1 / 60f;
    private const int FullBag = 400;

    public static void Run() => DemoInCity.Play(static screen =>
    {
        var held = SYSMagicWeapon.Instance().GetMagicWeaponList().Values.Select(static weapon => weapon.Record).ToList();
        var more = Enumerable.Range(0, FullBag - held.Count).Select(i =>
        {
            var copy =
                SYSMagicWeapon.Instance().FillWeaponProto(SYSMagicWeapon.Instance().GetMagicWeapon(held[i % held.Count].guid))!;
            copy.guid = held.Max(static weapon => weapon.guid) + 1 + i;
            return copy;
        });
        Tell(new SCDataMagicWeapons { weapons = [.. more] });
        screen.Undrawn(() => Measure.Time($"opens with {FullBag} weapons", 30, Open, 30, Close));
    });

    private static void Tell(SCDataMagicWeapons weapons) => MessageDispatcher.Instance()
        .ProcessMsg((int)ProtocolType.SC_MWEAPON_ADD, new MemoryStream(new velmorSerializer().Serialize(weapons).ToArray()));

    private static void Open()
    {
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Weapon, 0, 0);
        GameLoop.Tick(Step);
    }

    private static void Close()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Weapon);
        SYSMagicWeapon.Instance().ClearWeaponZhanLiMap();
        GameLoop.Tick(0.2f);
        GameLoop.Tick(0.2f);
    }
}

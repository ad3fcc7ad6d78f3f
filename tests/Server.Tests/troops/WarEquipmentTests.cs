using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.troops;

public sealed class WarEquipmentTests : DemoTest
{
    private const int Caltrops = 10000, PitchPot = 30000;

    public WarEquipmentTests()
        : base(bots: 0)
    {
        _demo.CatchUp();
    }

    private (int Stone, int Wood) Materials =>
        _demo.Last<EquipmentResourceAsset>(SC_Equipment_Resource) is var held ? (held.Stone, held.Wood) : default;

    [Fact]
    public void APieceIsMadeRaisedAndAdvancedAndAResetPaysItBack()
    {
        Assert.Empty(Ask(CS_Equipment_Reset, []));
        var before = Materials;
        Ask(CS_Equipment_Level_Up, [Caltrops + 1], Refusal.NotOwned);
        Ask(CS_Equipment_Level_Up, [Caltrops]);
        Ask(CS_Equipment_Level_Up, [Caltrops], Refusal.AlreadyDone);
        Ask(CS_Equipment_Level_Up, [PitchPot], Refusal.NotEarned);
        Ask(CS_Equipment_Level_Up, [Caltrops + 1], Refusal.NotEarned);
        Array.ForEach([0, 0, 0, 1, 1, 1], attribute => Ask(CS_Equipment_Attribute_Level_Up, [Caltrops, attribute]));
        Ask(CS_Equipment_Attribute_Level_Up, [Caltrops, 0], Refusal.AtHighest);
        Ask(CS_Equipment_Attribute_Level_Up, [Caltrops, 2], Refusal.Malformed);
        Ask(CS_Equipment_Attribute_Level_Up, [Caltrops, -1], Refusal.Malformed);

        var piece = Ask(CS_Equipment_Level_Up, [Caltrops + 1]).Single();
        Assert.Equal((Caltrops + 1, 0), (piece.EquipmentTypeID, piece.AttributeLevel!.Sum()));
        const int Paid = 50 + (2 * (20 + 40 + 60)) + 100;
        Assert.Equal((before.Stone - Paid, before.Wood - Paid), Materials);

        Ask(CS_Equipment_Reset, []);
        Assert.Equal(before, Materials);
        Ask(CS_Equipment_Level_Up, [Caltrops]);
        const int Ticket = (int)ENormalRewardType.RNT_EQUIP_RESET_TICKET;
        _host.As(_demo, turn => Assets.Add(turn.Player, ERewardType.RG_NORMAL, int.MinValue, Ticket));
        Ask(CS_Equipment_Reset, [], Refusal.TooDear);
    }

    [Fact]
    public void APlacedPieceKeepsItsPlaceAtItsNextStarAndWithoutMaterialsNothingChanges()
    {
        _demo.Send(CS_PLAN_TROOPS, 1);
        Array.ForEach([0, 0, 1, 1], attribute => Ask(CS_Equipment_Attribute_Level_Up, [Caltrops + 1, attribute]));
        Ask(CS_Equipment_Level_Up, [Caltrops + 2]);
        Assert.Contains(
            _demo.Last<EquipmentDeployAsset>(SC_Equipment_Deploy_Info).DeployData!,
            piece => piece.EquipmentTypeID == Caltrops + 2);

        _host.As(_demo, turn => Weapons.Materials(turn.Player).Stone = 0);
        var wood = Materials.Wood;
        Assert.Equal(0, Ask(CS_Equipment_Attribute_Level_Up, [Caltrops + 2, 0], Refusal.TooDear)[0].AttributeLevel![0]);
        Assert.Equal((0, wood), Materials);
    }

    [Fact]
    public void ANewStarIsWorthMoreThanTheFullyRaisedOneBeforeIt() => _host.As(_demo, _ =>
    {
        var table = CSVEquipment.Instance();
        Assert.All(table.m_kItems.Values.Where(row => row.nNextId != 0),
            row => Assert.True(table.GetItem(row.nNextId)!.nLevelZhanli > row.nLevelZhanli + row.PowerOfAttributes([3, 3, 3])));
    });

    private List<EquipmentAssetData> Ask(ProtocolType id, int[] numbers, string? refusal = null)
    {
        _demo.Send(id, numbers);
        Assert.Equal(refusal, refusal is null ? null : _demo.Refusal());
        return _demo.Wait<EquipmentAsset>(SC_Equipment_Asset).AssetData ?? [];
    }
}

using Client.Tests.city;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.weapons;

public sealed class WarFactoryTests : MainScreenTest
{
    private static UIEquipmentUpgrade Factory => Window<UIEquipmentUpgrade>(FULLSCREENUI.UI_EquipmentUpgrade);

    private static UIEquipmentUpgradeOperation Piece => Factory.m_kOperation;

    private static int Power => SYSBuduiSystem.Instance().GetEquipmentMaxZhanli();

    /// <summary>The families on the screen, with how many stars each has.</summary>
    private static string[] Families =>
    [
        .. Scenes.All<UIEquipmentUpgradeTreeItem>().Where(static node => node.Owner.ActiveInScene)
            .OrderBy(static node => node.Transform.LocalPosition.X)
            .Select(static node =>
                $"{node.m_kName.text} {node.m_kStarList.Count(static star => star.Owner.Active && star.Sprite == "star")}"),
    ];

    /// <summary>It marks a piece as ready by the very star that it names; the piece's own page also takes a higher one.</summary>
    [Fact]
    public void TheTreeWantsTheEarlierPieceAtJustItsStar()
    {
        const int Tent = 70000, DrumCart = 60001;
        Play("demo");
        var tent = CSVEquipmentLevelInfo.Instance().GetItem(Tent)!;
        Assert.True(UIEquipmentUpgradeTreeItem.CanBeMade(tent));

        SYSBuduiSystem.Instance().CheckHasEquipment(DrumCart)!.EquipmentTypeID++;
        Assert.Equal((false, true), (UIEquipmentUpgradeTreeItem.CanBeMade(tent), UIEquipmentUpgradeOperation.HasEarlier(tent)));
    }

    [Fact]
    public void APieceIsMadeRaisedAdvancedAndTakenApartAgain()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_EquipmentUpgrade, 0, 0);
        Settle();
        Assert.True(Piece.m_kObjMake.ActiveInScene);
        Assert.Contains("Healer's Tent", Piece.m_kName.text);
        Rises("MakeEquipment", "m_confirmBtn");
        Assert.False(Piece.Owner.Active);
        Assert.Equal(["Drum Cart 1", "Healer's Tent 0"], Families);

        Do("EquipmentKind1_0", "Equipment10000");
        Assert.Contains("Caltrops I", Piece.m_kName.text);
        var damage = Piece.m_kAttrItemList[0];
        var next = damage.m_kAttrDesc.text.Split(' ')[^1];
        Assert.DoesNotContain(next, Piece.m_kEquipmentDesc.text);
        Rises("RaiseEquipment1");
        Assert.Contains(next, Piece.m_kEquipmentDesc.text);
        Rises("RaiseEquipment1");
        Assert.True(damage.m_kTexMax.ActiveInScene);
        Do("RaiseEquipment2", "RaiseEquipment2");
        Assert.True(Piece.m_kObjAdvStar.ActiveInScene);
        Rises("AdvanceEquipment", "m_confirmBtn");
        Assert.Equal(["Caltrops 2", "Pit 1", "Pitch Pot 1"], Families);

        Do("EquipmentReset", "m_confirmBtn");
        Assert.Equal(0, Power);
        Assert.Equal(["Caltrops 0", "Pit 0", "Pitch Pot 0"], Families);

        static void Rises(params string[] buttons)
        {
            var before = Power;
            Do(buttons);
            Tick(200, 0.02f);
            Assert.True(Power > before, $"{buttons[0]}: {before} to {Power}");
        }
    }

    [Fact]
    public void AWindowThatCoversTheShowOfANewPieceEndsIt()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_EquipmentUpgrade, 0, 0);
        Settle();
        Do("MakeEquipment", "m_confirmBtn");
        Tick(60, 0.02f);
        Assert.True(Piece.m_kTexFxNotice.Owner.ActiveInScene);

        Manager.ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);
        Tick(2, 0.05f);
        Manager.CloseUI(FULLSCREENUI.UI_MAIL);
        Settle();
        Assert.True(Factory.Owner.ActiveInScene);
        Assert.False(Piece.Owner.Active);
    }

    /// <summary>A player who lacks something gets it elsewhere, and comes back to a page that is still open.</summary>
    [Fact]
    public void APriceFollowsWhatThePlayerHas()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_EquipmentUpgrade, 0, 0);
        Settle();
        var wood = new Reward(ERewardType.RT_Equip_Wood, 0, 7);
        var before = UICost.Held(wood);
        Assert.Contains($"{before:N0}", Piece.m_kCosts[0].m_kCostAmount.text);

        Manager.ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);
        Command($"give {(int)wood.Kind} {wood.Parameter} {wood.Count}");
        Manager.CloseUI(FULLSCREENUI.UI_MAIL);
        Settle();
        Assert.Contains($"{before + wood.Count:N0}", Piece.m_kCosts[0].m_kCostAmount.text);
    }

    private static void Do(params string[] buttons) => Array.ForEach(buttons, static name =>
    {
        Tap(name);
        Settle();
    });
}

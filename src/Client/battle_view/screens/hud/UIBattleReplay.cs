using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The panel over a battle that is only watched: it shows both sides alike.</summary>
public class UIBattleReplay : Component
{
    private const int MAX_Troop_Count = 5;
    private const float PortraitScale = 0.4f;

    [Layout] public UILabel m_kLabRedName;
    [Layout] public UILabel m_kLabBlueName;
    [Layout] public UIPicture m_kRedFormation;
    [Layout] public UIPicture m_kBlueFormation;
    [Layout] public SceneObject m_kRedFormationFx;
    [Layout] public SceneObject m_kBlueFormationFx;
    [Layout] public UIGridBox m_kGridRed;
    [Layout] public UIGridBox m_kGridBlue;
    [Layout] public SceneObject m_kWarriorsItem;
    [Layout] public UISprite m_kItemMorale;
    [Layout] public UIGridBox m_kGridRedMorale;
    [Layout] public UIGridBox m_kGridBlueMorale;
    [Layout] public UILabel m_kLabRedMorale;
    [Layout] public UILabel m_kLabBlueMorale;
    [Layout] public UIPicture m_kMatJianghuFxRed;
    [Layout] public UIPicture m_kMatJianghuFxBlue;
    [Layout] public SceneObject m_kBtnComment;
    [Layout] public UISprite m_kSpriteComment;
    [Layout] public SceneObject m_kObjTalk;
    [Layout] public SceneObject m_kPanelTalk;

    private readonly List<Row> _rows = [];
    private MoraleCells? _redCells;
    private MoraleCells? _blueCells;

    private sealed record Row(int Warrior, UIPortraitById? Portrait, UISlider Life, UISlider Rage);

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    public void SetData()
    {
        if (Battle.GetRecordBattleData() is not { } battle)
        {
            return;
        }

        Owner.SetActive(true);
        m_kLabRedName.text = battle.attack?.pname ?? "";
        m_kLabBlueName.text = BattleNames.Enemy(battle);
        RefreshHead(battle);
        _redCells = new MoraleCells(m_kItemMorale, m_kGridRedMorale, m_kLabRedMorale, "01");
        _blueCells = new MoraleCells(m_kItemMorale, m_kGridBlueMorale, m_kLabBlueMorale, "02");
        RefreshButton();
        m_kBtnComment.SetActive(Battle.GetCommentDisplayStatus() && (Battle.IsTalkedAbout || Battle.GetComment().Count > 0));
        m_kObjTalk.SetActive(Battle.IsTalkedAbout);
    }

    protected override void OnFirstFrame() => this.Listen<int>(MessageName.MN_BattleFrameChanged, OnMSGBattleFrameChanged);

    public void UpdateMorale()
    {
        _redCells?.Show(LogicDllInterface.GetMorale((int)ESide.SIDE_Red));
        _blueCells?.Show(LogicDllInterface.GetMorale((int)ESide.SIDE_Blue));
    }

    public void UpdateJianghun()
    {
        m_kMatJianghuFxRed.Filled = LogicDllInterface.GetJianghunPercent((int)ESide.SIDE_Red);
        m_kMatJianghuFxBlue.Filled = LogicDllInterface.GetJianghunPercent((int)ESide.SIDE_Blue);
    }

    public void UpdateHP() => _rows.ForEach(static row => row.Life.value = WarriorOf(row)?.GetHPPercent() ?? row.Life.value);

    public void UpdateRage()
    {
        foreach (var row in _rows)
        {
            if (WarriorOf(row)?.GetRagePoint() is { } rage)
            {
                row.Rage.value = rage / UIBattlefieldBtnItem.FullRage;
                row.Rage.Owner.SetActive(rage > 0);
            }
        }
    }

    protected override void OnEveryFrame()
    {
        UpdateMorale();
        UpdateJianghun();
        UpdateHP();
        UpdateRage();
    }

    protected void OnShowComment()
    {
        Battle.SetBattleCommentSwitch();
        RefreshButton();
    }

    protected void OnTalk() => m_kPanelTalk.SetActive(true);

    protected void OnCloseTalk() => m_kPanelTalk.SetActive(false);

    private static Warrior? WarriorOf(Row row) => BattleState.GetBattlefield()?.GetWarriors()?.GetWarriorByGlobalID(row.Warrior);

    private void RefreshButton() =>
        m_kSpriteComment.Sprite = Battle.GetBattleCommentSwitch() == EBattleComment.EBC_Open ? "bt_Talk1" : "bt_Talk2";

    private void RefreshHead(BattleData battle)
    {
        BattlePictures.ShowFormations(m_kRedFormation, m_kBlueFormation, m_kRedFormationFx, m_kBlueFormationFx);
        AddRows(battle, ESide.SIDE_Red, m_kGridRed);
        AddRows(battle, ESide.SIDE_Blue, m_kGridBlue);
    }

    private void AddRows(BattleData battle, ESide side, UIGridBox grid)
    {
        foreach (var (general, id) in (Battle.GetInitBattleWarrior(side, battle) ?? []).Zip(Battle.GetSideGids(side)!)
            .Take(MAX_Troop_Count))
        {
            if (general is { createEquipID: 0, masterGID: 0 })
            {
                var row = UITree.Copy(grid.Owner, m_kWarriorsItem);
                row.SetActive(true);
                UISlider Bar(string name) => MotorTools.FindRecursive(row, name)!.Get<UISlider>()!;
                var portrait = BattlePictures.AddPortrait(row, PortraitScale, general.csvid, general.nSkillID, general.nCardSkin);
                _rows.Add(new Row(id, portrait, Bar("HPBar"), Bar("RageBar")));
            }
        }

        grid.Reposition();
    }

    private void OnMSGBattleFrameChanged(int round) =>
        _rows.ForEach(static row => row.Portrait.OrNull()?.SetDead(WarriorOf(row)?.m_bWarriorDead == true));
}

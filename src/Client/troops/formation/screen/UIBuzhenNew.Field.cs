using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Touches on the field: they select and move what stands there, or else move the camera.</summary>
public partial class UIBuzhenNew
{
    private const float MetresPerPixel = 0.1f;
    private const int SixStars = 6;
    private const int AttributePlaces = 4;
    private const float HalfTacticButton = 78;
    private const float Ahead = 21;
    private const float HalfWay = -27;
    private const float FarAside = 12;
    private const float LookSeconds = 0.5f;

    private static readonly Vector3 _cameraStart = new(-84, 46, 0);
    private static readonly Vector3 _cameraAngles = new(65, 90, 0);
    private static readonly (float Low, float High) finalPosX = (-99.8f, 50);
    private static readonly (float Low, float High) finalPosY = (-15.6f, 14);
    private static readonly (float Low, float High) finalTeamPosY = (-131.6f, 130);

    [Layout] public SceneObject m_kBtnMain;
    [Layout] public SceneObject m_kObjButtom;
    [Layout] public UIGridBox m_kGridZhanfa;
    [Layout] public List<UIBuzhenZhanfaItem> m_kZhanfaBtnList = [];
    [Layout] public SceneObject m_kObjEquipDesc;
    [Layout] public UILabel m_kLabSelectedEquipDesc;

    /// <summary>Whose tactics the bar offers.</summary>
    [Layout] public UILabel m_kLabTacticOf;
    [Layout] public SceneObject m_kObjTacticHead;

    /// <summary>The enemy stands several drags away: one button shows him, the other one leads back.</summary>
    [Layout] public SceneObject m_kObjLook;
    [Layout] public SceneObject m_kBtnLookAhead;
    [Layout] public SceneObject m_kBtnLookBack;

    private BuzhenGridTest? m_kUIBuzhenGrid;
    private BattleBuzhen? m_kBattleBuzhen;
    private Camera? m_kCamera;
    private EGridType m_eGridType = EGridType.EGT_Warrior;
    private BuzhenObj? m_kSelectObj;
    private (int Cell, Vector3 Centre) _heldFrom;
    private int m_nCurTroopMiliTechId;
    private bool m_bCanDragCamera = true;
    private bool _frozen;
    private UIPortraitByGuid? _tacticPortrait;

    // Where finger and camera were when a drag began.
    private (Vector2 Finger, Vector3 Camera)? _dragStart;

    private static IEnumerable<velmorprotocol.WarriorDesc> MovableTroops =>
        Formation.GetBuzhenWarriors(ESide.SIDE_Red).Where(warrior => TroopOutfit.HasSoldiers((EMiliType)warrior.nMiliType));

    // The player's troops are out of sight, before or beside the picture.
    private bool IsAway => m_kCamera.OrNull()?.Transform.LocalPosition is { } eye
        && (eye.X > HalfWay || MathF.Abs(eye.Z - Formation.SeatOffset) > FarAside);

    private bool IsFieldCovered => m_kPanelConfig.IsOpen() || (m_kPanelFriend != null && m_kPanelFriend.Owner.Active)
        || m_kPanelPlan.OrNull()?.IsDraggablePanelPressed() == true || m_kPanelUnitSkill.OrNull()?.ShowDetail == true;

    // The camera looks ahead, at the middle of what stands there: armies form up at different depths.
    private static float EnemyView
    {
        get
        {
            var depths = Formation.GetBuzhenWarriors(ESide.SIDE_Blue).ConvertAll(static warrior => warrior.fStartPosX);
            return Math.Clamp((depths.Min() + depths.Max()) / 2 - Ahead, 0, finalPosX.High);
        }
    }

    public Camera? GetMainCamera() => m_kCamera;

    public BuzhenObj? GetSelectObj() => m_kSelectObj;

    public Vector3 GetValidGridPos(EGridType eType) => m_kUIBuzhenGrid.OrNull()?.GetValidGridPos(eType) ?? default;

    public void ChangeGridType(EGridType type)
    {
        m_eGridType = type;
        RefreshGrid();
    }

    /// <summary>Another plan is about to take the field.</summary>
    public void Reset()
    {
        m_kUIBuzhenGrid.OrNull()?.RemoveOccupied(m_eGridType);
        FollowTroopsAgain();
    }

    public void ClickNone() => OnSelectGrid(EGridType.EGT_None, -1);

    public void ClearTweenScriptOnCamera() => Scenes.Destroy(m_kCamera.OrNull()?.Owner.Get<TweenMove>());

    /// <summary>What is held follows the finger from one free cell of its layer to the next.</summary>
    public void OnDragTarget()
    {
        if (m_bCanDragCamera || m_kSelectObj is not { } held || m_kUIBuzhenGrid.OrNull() is not { } grid
            || Array.Exists(BuzhenGridTest.Layers, grid.IsGridOccupiedByType)
            || grid.GetCurClickIndex(m_eGridType) is not (>= 0 and var cell))
        {
            return;
        }

        Put(held, cell, grid.GetGridCenterPos(m_eGridType));
    }

    protected void OnLook()
    {
        if (m_kCamera.OrNull() is { } camera)
        {
            var place = IsAway
                ? _cameraStart with { Z = Formation.SeatOffset }
                : camera.Transform.LocalPosition with { X = EnemyView };
            TweenMove.Begin(camera.Owner, LookSeconds, place);
        }
    }

    protected override void OnAfterFrame()
    {
        if (!m_bCanDragCamera || !Pointer.Held || IsFieldCovered || m_kCamera == null)
        {
            _dragStart = null;
        }
        else if (_dragStart is { } start)
        {
            var way = (Pointer.Position - start.Finger) * MetresPerPixel;
            var across = Formation.IsTeamBattleType() ? finalTeamPosY : finalPosY;
            m_kCamera.Transform.LocalPosition = start.Camera with
            {
                X = Math.Clamp(start.Camera.X - way.Y, finalPosX.Low, finalPosX.High),
                Z = Math.Clamp(start.Camera.Z + way.X, across.Low, across.High),
            };
        }

        PartNames();
    }

    private static IEnumerable<EquipmentManager.Equip> EquipmentOn(EGridType layer) =>
        Formation.GetBuzhenEquipmentData(ESide.SIDE_Red)
            .Where(piece => SYSEquipmentSystem.Instance().GetEquipmentGridTypeByCSVID(piece.GetEquipCSVID()) == (int)layer);

    private void SetUpField()
    {
        (m_kBattleBuzhen, m_kCamera) = (Game.Instance()?.GetBattleBuzhen(), Camera.Main);
        m_kCamera.OrNull()?.Transform.LocalEuler = _cameraAngles;
        m_kCamera.OrNull()?.Transform.LocalPosition = _cameraStart with { Z = Formation.SeatOffset };
        this.Watch(() => (IsAway, IsFactoryShown), () =>
        {
            OfferLook();
            m_kBtnLookAhead.SetActive(!IsAway);
            m_kBtnLookBack.SetActive(IsAway);
        });
        UIEventListener.Get(m_kBtnMain).onPress += (_, pressed) => OnFieldPressed(pressed);
        foreach (var button in m_kZhanfaBtnList)
        {
            UIEventListener.Get(button.Owner).onClick += _ => OnMSGZhanfaSelect(button.m_nIndex);
            UIEventListener.Get(button.Owner).onPress += (_, pressed) => TellTactic(button.m_nIndex, pressed);
        }
    }

    private void Freeze()
    {
        ClickNone();
        (_frozen, m_bCanDragCamera) = (true, false);
    }

    private void BuildGrid()
    {
        m_kUIBuzhenGrid = m_kUIBuzhenGrid.OrNull()
            ?? TVG.ResourceMgr.SyncLoadResource("Prefab/BuzhenGrid_Prefab", true, false)?.Get<BuzhenGridTest>();
        var area = CSVExBuzhenPos.Instance().GetItem(Formation.GetAreaId());
        m_kUIBuzhenGrid.OrNull()?.InitGrid(area?.nGridLeft ?? 0, area?.nGridRight ?? 0, area?.nGridForward ?? 0,
            area?.nGridBack ?? 0);
        RefreshAllLayers();
    }

    private void RefreshAllLayers()
    {
        Array.ForEach(BuzhenGridTest.Layers, Occupy);
        m_kUIBuzhenGrid.OrNull()?.ShowGridByType(m_eGridType);
    }

    private void RefreshGrid()
    {
        m_kUIBuzhenGrid.OrNull()?.ShowGridByType(m_eGridType);
        Occupy(m_eGridType);
    }

    private void Occupy(EGridType layer)
    {
        if (m_kUIBuzhenGrid.OrNull() is not { } grid || layer == EGridType.EGT_None)
        {
            return;
        }

        var standing = layer == EGridType.EGT_Warrior
            ? MovableTroops.Select(
                warrior => (Cell: CellOf(warrior), Six: CSVCard.Instance().GetItem(warrior.csvid)?.nQuality == SixStars))
            : EquipmentOn(layer).Select(piece => (Cell: CellOf(piece, layer), Six: false));
        grid.RemoveOccupied(layer);
        foreach (var (id, (cell, six)) in standing.Index())
        {
            grid.SetOccupied(layer, id, cell, 1, 1, six);
        }

        if (layer == EGridType.EGT_Warrior)
        {
            m_kBattleBuzhen.OrNull()?.GetWarriors()?.initPathArrow(ESide.SIDE_Red);
        }
    }

    private int CellOf(velmorprotocol.WarriorDesc warrior) =>
        m_kUIBuzhenGrid.OrNull()?.GetGridByVec3(EGridType.EGT_Warrior, warrior.fStartPosX, warrior.fStartPosY) ?? -1;

    private int CellOf(EquipmentManager.Equip piece, EGridType layer) =>
        m_kUIBuzhenGrid.OrNull()?.GetGridByVec3(layer, piece.GetPos().X, piece.GetPos().Z) ?? -1;

    private void OnFieldPressed(bool pressed)
    {
        if (_frozen || m_kUIBuzhenGrid == null)
        {
            return;
        }

        if (pressed)
        {
            m_kUIBuzhenGrid.GetOccupiedGridType(out var layer, out var cell);
            OnSelectGrid(layer, cell);
            _heldFrom = (cell, m_kUIBuzhenGrid.GetGridCenterPos(layer));
            ClearTweenScriptOnCamera();
            _dragStart = m_kCamera == null ? null : (Pointer.Position, m_kCamera.Transform.LocalPosition);
        }
        else
        {
            // A quick drag ends between two frames.
            OnDragTarget();
            if (m_kSelectObj is { } held && !new Rect(0, 0, View.Width, View.Height).Contains(Pointer.Position))
            {
                // Outside the window it would be let go where nobody sees it.
                Put(held, _heldFrom.Cell, _heldFrom.Centre);
            }
        }

        m_bCanDragCamera = !pressed || m_eGridType == EGridType.EGT_None;
    }

    private void Put(BuzhenObj held, int cell, Vector3 centre)
    {
        held.m_nSelectGridIndex = cell;
        if (held is { m_kSelectWarrior: { } troop, m_kSelectWarriorDesc: { } warrior })
        {
            troop.SetPos(centre);
            (warrior.fStartPosX, warrior.fStartPosY) = (centre.X, centre.Z);
        }
        else if (held.m_kSelectEquipment is { } piece)
        {
            piece.SetPos(centre.X, centre.Z);
            Formation.UpdateRedEquipment(piece);
        }

        RefreshGrid();
    }

    private void OnSelectGrid(EGridType layer, int cell)
    {
        HideBottomBar();
        (m_eGridType, m_kSelectObj) = (layer, layer == EGridType.EGT_None ? null : new BuzhenObj { m_nSelectGridIndex = cell });
        if (m_kSelectObj is { } selection)
        {
            if (layer == EGridType.EGT_Warrior)
            {
                SelectTroop(selection);
            }
            else if ((selection.m_kSelectEquipment =
                EquipmentOn(layer).FirstOrDefault(piece => CellOf(piece, layer) == cell)) is { } piece)
            {
                showEquipInfo(piece);
            }

            m_kPanelFactory.OrNull()?.Owner.SetActive(false);
        }

        RefreshGrid();
        m_kUIBuzhenGrid.OrNull()?.SetGridColor(layer);
    }

    private void SelectTroop(BuzhenObj selection)
    {
        if ((selection.m_kSelectWarriorDesc =
            MovableTroops.FirstOrDefault(warrior => CellOf(warrior) == selection.m_nSelectGridIndex)) is not { } warrior)
        {
            return;
        }

        selection.m_kSelectWarrior = m_kBattleBuzhen.OrNull()?.GetWarriors()?.GetMilitary(ESide.SIDE_Red)?.m_Warriors.Values
            .FirstOrDefault(troop => troop.GetCSVID() == warrior.csvid);
        selection.m_nSelectTroopIndex = Formation.OnGetTroopIndexByCSVID(warrior.csvid);
        if (selection is { m_kSelectWarrior: not null, m_nSelectTroopIndex: >= 0 })
        {
            showZhanfa(selection.m_nSelectTroopIndex);
        }
    }

    private void showZhanfa(int troop)
    {
        m_nCurTroopMiliTechId = IsSpecial
            ? Army.GetTroopWarriorMiliTechId(troop, m_eBattleType, m_nPlanIndex)
            : SysTrainingWarrior.Instance().GetCurTrainingAdvTechId(Army.GetTroopGuid(troop));
        ShowBottomBar(ConstString.LanFormat("Formation_TacticOf", Army.GetTroopWarriorName(troop, m_eBattleType, m_nPlanIndex)),
            (button, index) => button.SetData(m_nCurTroopMiliTechId, index, troop, m_eBattleType, m_nPlanIndex));

        // The buttons are centred, and the commander stands before the first.
        m_kObjTacticHead.SetActive(true);
        m_kObjTacticHead.Transform.LocalPosition =
            Vector3.UnitX * -HalfTacticButton * m_kZhanfaBtnList.Count(button => button.Owner.Active);
        _tacticPortrait = _tacticPortrait.OrNull()
            ?? UICardFactory.OwnPortraitIn(m_kObjTacticHead.Transform.FindChild("Portrait")!.Owner);
        _tacticPortrait.SetCard(Army.GetChiefCsvID(troop, m_eBattleType, m_nPlanIndex),
            Army.GetChiefFateSkillId(troop, m_eBattleType, m_nPlanIndex),
            Army.GetChiefSkinID(troop, m_eBattleType, m_nPlanIndex));
    }

    // The box would hide the rear rows, so it stays only while the tactic's button is held.
    private void TellTactic(int index, bool pressed)
    {
        if (m_kSelectObj is { m_kSelectWarrior: not null })
        {
            Describe(pressed ? FieldTexts.Tactic(TechSystem.GetZhanfaID(m_nCurTroopMiliTechId, index)) : "");
        }
    }

    private void showEquipInfo(EquipmentManager.Equip piece)
    {
        ShowBottomBar("", (button, _) => button.Owner.SetActive(false));
        m_kZhanfaBtnList[0].SetEquipData(piece, m_eBattleType, m_nPlanIndex);
        m_kGridZhanfa.Reposition();
        if (CSVEquipment.Instance().GetItem(piece.GetEquipCSVID()) is { } row)
        {
            var levels = SYSEquipmentSystem.Instance().GetEquipmentAssetData(row.id)?.AttributeLevel
                ?? [.. new int[AttributePlaces]];
            Describe(UIWarFactoryItem.Describe(row, levels));
        }
    }

    private void Describe(string selected)
    {
        m_kLabSelectedEquipDesc.text = selected;
        m_kObjEquipDesc.SetActive(selected.Length > 0);
    }

    private void ShowBottomBar(string heading, Action<UIBuzhenZhanfaItem, int> fill)
    {
        m_kObjButtom.SetActive(true);
        m_kObjTacticHead.SetActive(false);
        m_kLabTacticOf.text = heading;
        foreach (var (index, button) in m_kZhanfaBtnList.Index())
        {
            fill(button, index);
        }

        m_kGridZhanfa.Reposition();
        SYSBattleSystem.Instance().m_bIsShowChat = false;
        OfferLook();
    }

    private void HideBottomBar()
    {
        m_kObjEquipDesc.SetActive(false);
        m_kObjButtom.SetActive(false);
        SYSBattleSystem.Instance().m_bIsShowChat = true;
        OfferLook();
    }

    private void OfferLook() => m_kObjLook.SetActive(
        !m_kObjButtom.Active && !IsFactoryShown && Formation.GetBuzhenWarriors(ESide.SIDE_Blue).Count > 0);

    public void OnMSGZhanfaSelect(int index)
    {
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/battlefield/soldire/spare_move", false, 1, null);
        if (m_kSelectObj is { m_kSelectWarrior: { } troop } selection
            && TechSystem.GetZhanfaID(m_nCurTroopMiliTechId, index) is >= 0 and var tactic)
        {
            Army.SaveZhanfa(selection.m_nSelectTroopIndex, tactic, m_eBattleType, m_nPlanIndex);
            troop.SetZhanfaId(tactic, Formation.GetWarriorBuzhenIndexByCSVID(troop.GetCSVID()) + 1);
        }
        else if (m_kSelectObj?.m_kSelectEquipment is { } piece)
        {
            Formation.RemoveEquipInBuzhen(piece);
            m_kBattleBuzhen.OrNull()?.RemoveEquipment(piece);
            HideBottomBar();
        }

        MessageHelper.Broadcast(MessageName.MN_ZhanfaSelect, index);
    }
}

using System.Numerics;
using Engine;
using Widgets;
using static Client.ItemDataTypeIndex;
using static Client.MessageName;

namespace Client;

/// <summary>A rune in full, and what can be done with it. It stands alone over everything, or inside a rune screen.</summary>
public partial class UIRuneTip : Component
{
    public const int Max_Quality_Count = 5;
    public const int Max_Attr_Count = 4;

    private const int NotWorn = -1;
    private const string Active = "[fedc6f]", Inactive = "[938F7D]";
    private const float IconScale = 0.75f;

    // Measures of the layout, which grows with its texts.
    private const int LineHeight = 25, UnderAttributes = 13, BetweenSets = 4, UnderSets = 30;
    private const int HeadHeight = 145, FootHeight = 40, Width = 247;

    private static readonly Vector3 _iconPlace = new(-69, 200, 0);

    [Layout] public SceneObject m_kObjTitle;
    [Layout] public UILabel m_kLabName;
    [Layout] public SceneObject m_kBtnLock;
    [Layout] public SceneObject m_kObjUnlocked;
    [Layout] public SceneObject m_kObjLocked;
    [Layout] public SceneObject m_kStar;
    [Layout] public UIGridBox m_kGridStar;
    [Layout] public UILabel m_kLabMainName;
    [Layout] public UILabel m_kLabMainValue;
    [Layout] public SceneObject m_kObjAttrs;
    [Layout] public UILabel[] m_kLabAttrNames = [];
    [Layout] public UILabel[] m_kLabAttrValues = [];
    [Layout] public SceneObject m_kObjSet;
    [Layout] public UILabel m_kLabTwo;
    [Layout] public UILabel m_kLabFour;
    [Layout] public UISprite m_kBg;
    [Layout] public UISprite m_kBgShadow;
    [Layout] public SceneObject m_kObjBlack;
    [Layout] public SceneObject m_kObjBtns;
    [Layout] public SceneObject m_kBtnEnhance;
    [Layout] public SceneObject m_kBtnEquip;
    [Layout] public UILabel m_kLabEquip;
    [Layout] public SceneObject m_kBtnConsume;
    [Layout] public SceneObject m_kBtnTarget;
    [Layout] public SceneObject m_kBtnClear;
    [Layout] public SceneObject m_kObjEquipped;
    [Layout] public SceneObject m_kBtnClose;

    private readonly List<SceneObject> _stars = [];
    private UIRuneIcon? m_kIcon;
    private RuneInfo? m_kRune;
    private int _guid;
    private bool m_bTip;
    private bool m_bRoot;
    private bool m_bPlanEditState;
    private int m_nEditGuid;
    private bool m_bConfirm;

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    /// <param name="tip">Only shows.</param>
    /// <param name="root">Stands alone over everything.</param>
    /// <param name="nShowType">0 to work on it and wear it, 1 to choose it for a transfer, 2 to take that back.</param>
    public void SetData(RuneInfo? rune, bool tip, bool root, int nShowType, bool bShowConsume)
    {
        if (rune is null)
        {
            return;
        }

        (m_kRune, m_bTip, m_bRoot, _guid) = (rune, tip, root, rune.Guid);
        Owner.SetActive(true);
        m_kBtnEnhance.SetActive(nShowType == 0);
        m_kBtnEquip.SetActive(nShowType == 0);
        m_kBtnTarget.SetActive(nShowType == 1);
        m_kBtnConsume.SetActive(nShowType == 1 && bShowConsume);
        m_kBtnClear.SetActive(nShowType == 2);
        RefreshUI();
    }

    /// <summary>What the equip button does with a rune: 1 for one that the troop plan in use wears.</summary>
    public void updateBtns(int nFrom, bool bFlag)
    {
        var isWorn = nFrom == 1;
        (m_nEditGuid, m_bConfirm) = (isWorn ? 0 : _guid, isWorn || bFlag);
        m_kLabEquip.text = ConstString.Lan(isWorn ? "UI_Rune_Unequip" : bFlag ? "UI_Rune_Replace" : "UI_Rune_Equip");
    }

    public void SetRunePlanEditState(bool bState) => m_bPlanEditState = bState;

    public RuneInfo? GetSelectedRune() => m_kRune;

    /// <summary>Inside a rune screen the tip has no cross, but the back key closes it before the screen.</summary>
    public void HideColseBt()
    {
        m_kBtnClose.SetActive(false);
        m_kBg.Owner.Add<UIBackKey>().ClosesFirst = static () =>
        {
            MessageHelper.Broadcast(MN_Rune_HideTip);
            return true;
        };
    }

    protected override void OnCreated()
    {
        this.WhenChanged(() => Runes.GetDataDirtyFlag(IDTI_RuneAsset), Follow);
        UIEventListener.Get(m_kBtnLock).onClick = _ => Runes.OnReqLock(_guid);
        UIEventListener.Get(m_kBtnEnhance).onClick = OnEnhance;
        UIEventListener.Get(m_kBtnEquip).onClick = OnEquip;
        UIEventListener.Get(m_kBtnConsume).onClick = OnConsume;
        UIEventListener.Get(m_kBtnTarget).onClick = OnTarget;
        UIEventListener.Get(m_kBtnClear).onClick = OnClear;
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
    }

    // A rune that is gone keeps its last picture until its owner closes the tip; another player's rune never changes.
    private void Follow()
    {
        if (Runes.GetOneRune(_guid) is { } rune)
        {
            m_kRune = rune;
            RefreshUI();
        }
    }

    private void RefreshUI()
    {
        var rune = m_kRune!;
        ShowTitle(rune);
        ShowAttributes(rune);
        ShowSets(rune);
        m_kObjBlack.SetActive(m_bRoot);
        m_kBtnLock.SetActive(!m_bTip);
        m_kObjBtns.SetActive(!m_bTip);
        if (!m_bTip)
        {
            m_kObjEquipped.SetActive(false);
        }

        updatePosition(rune);
    }

    private void ShowTitle(RuneInfo rune)
    {
        if (m_kIcon == null)
        {
            m_kIcon = Runes.GetUIRuneIcon().PlaceUnder(m_kObjTitle, _iconPlace, IconScale);
            m_kIcon.OrNull()?.IgnoreTaps();
        }

        m_kIcon.OrNull()?.SetRune(rune, (int)UIRuneIcon.ERuneIconStyle.Single);
        m_kIcon.OrNull()?.SetLevelActive(false);
        m_kLabName.text = $"{rune.GetRuneName()} +{rune.GetRuneLevel()}";
        m_kObjUnlocked.SetActive(!rune.Locked);
        m_kObjLocked.SetActive(rune.Locked);
        ShowStars(Math.Min(rune.Quality, Max_Quality_Count));
        m_kObjEquipped.SetActive(Runes.GetRuneTroopPos(rune.Guid, false) != NotWorn && !m_bRoot && !m_bPlanEditState);
    }

    private void ShowStars(int count)
    {
        m_kStar.SetActive(false);
        while (_stars.Count < count)
        {
            var star = UITree.Copy(m_kGridStar.Owner, m_kStar);
            star.Get<UIWidget>()?.SetSize(20, 19);
            _stars.Add(star);
        }

        foreach (var (place, star) in _stars.Index())
        {
            star.SetActive(place < count);
        }

        m_kGridStar.Reposition();
    }

    private void ShowAttributes(RuneInfo rune)
    {
        if (rune.MainAttr.m_arr_value_list is not [var main, ..])
        {
            return;
        }

        (m_kLabMainName.text, m_kLabMainValue.text) = TextsOf(main);
        var others = rune.SecondAttr.m_arr_value_list;
        for (var i = 0; i < Max_Attr_Count; i++)
        {
            m_kLabAttrNames[i].Owner.SetActive(i < others.Count);
            m_kLabAttrValues[i].Owner.SetActive(i < others.Count);
            if (i < others.Count)
            {
                (m_kLabAttrNames[i].text, m_kLabAttrValues[i].text) = TextsOf(others[i]);
            }
        }
    }

    private static (string Name, string Value) TextsOf(stValuePair pair) =>
        (Runes.GetRuneAttrDesc(pair.m_key, -1), Runes.GetRuneAttrValue(pair.m_key, pair.m_value));

    private void ShowSets(RuneInfo rune)
    {
        if (Runes.GetRuneTroopInfo(SYSBuduiSystem.Instance().GetUsingPlan()) is not { } worn)
        {
            return;
        }

        var isWorn = Runes.GetRuneTroopPos(rune.Guid, true) != NotWorn;
        UILabel[] lines = [m_kLabTwo, m_kLabFour];
        Array.ForEach(lines, static line => line.text = "");
        foreach (var (place, effect) in Runes.GetRuneSetEffect(rune.Set).Index())
        {
            if (effect == SYSRuneSystem.INVALID_SETID)
            {
                m_kLabTwo.text = "\n\n" + ConstString.Lan("UI_Rune_SetTip06");
                break;
            }

            var color = worn.GetSuits().Contains(effect) && isWorn && !m_bRoot ? Active : Inactive;
            var key = place == 0 ? "UI_Rune_SetTip03" : "UI_Rune_SetTip04";
            lines[place].text = $"{color}{ConstString.Lan(key)}{Runes.GetRuneSetEffectDescByPSkill(effect)}[-]";
        }
    }

    private void updatePosition(RuneInfo rune)
    {
        var attributes = LineHeight * Math.Min(rune.SecondAttr.m_arr_value_list.Count, Max_Attr_Count) + UnderAttributes;
        var sets = m_kLabTwo.height + m_kLabFour.height + UnderSets;
        m_kObjSet.Transform.LocalPosition = Below(m_kObjAttrs.Transform.LocalPosition, attributes);
        m_kLabFour.Transform.LocalPosition = Below(m_kLabTwo.Transform.LocalPosition, m_kLabTwo.height + BetweenSets);
        m_kObjBtns.Transform.LocalPosition = Below(m_kObjSet.Transform.LocalPosition, sets);
        var height = attributes + HeadHeight + sets + (m_bTip ? 0 : FootHeight);
        m_kBg.SetSize(Width, height);
        m_kBgShadow.SetSize(Width, height);

        static Vector3 Below(Vector3 place, int distance) => place with { Y = place.Y - distance };
    }
}

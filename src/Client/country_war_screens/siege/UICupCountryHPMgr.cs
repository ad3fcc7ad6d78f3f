using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;
using static Client.CCMiliType;

namespace Client;

/// <summary>
/// The display over a siege: whose it is, what the defenders have left, how near each fury is, and who fights. It comes
/// with the fight and goes with its result.
/// </summary>
public partial class UICupCountryHPMgr : Component
{
    private const string Music = "Audio/CupCountry/bgm/CountryBattlefield";
    private const string Horns = "Audio/CupCountry/effect/StartFighting";
    private const float HornsAfter = 0.5f;
    private const float ShownAfter = 2.5f;

    /// <summary>What a full gauge shows of its ring.</summary>
    private const float FullRing = 0.75f;

    private static readonly string[] _furyTexts =
        ["UI_CupCountrySkillDesc01", "UI_CupCountrySkillDesc02", "UI_CupCountrySkillDesc03", "UI_CupCountrySkillDesc04"];

    [Layout] public UICupCountryHPItem m_kHPItem;
    [Layout] public UICupCountryHPPrecentItem m_kHPPrecentItem;

    /// <summary>All that is to be read; hidden while a banner plays.</summary>
    [Layout] public SceneObject m_kHPObj;

    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabRankRed;
    [Layout] public UILabel m_kLabRankBlue;
    [Layout] public SceneObject m_kCityObj;
    [Layout] public UISprite m_kSprCityDef;
    [Layout] public UILabel m_kLabDefValue;
    [Layout] public UISprite m_kSprDefHP;
    [Layout] public UILabel m_kLabDefHP;
    [Layout] public UILabel m_kLabDefWarriors;
    [Layout] public SceneObject m_kDefHPObj;
    [Layout] public SceneObject m_kCityHPObj;

    /// <summary>Of the attackers' arrows and stones, the defenders' arrows, and their reinforcements.</summary>
    [Layout] public UISprite[] m_kSprEngList = [];
    [Layout] public SceneObject[] m_kBtnEngList = [];
    [Layout] public SceneObject[] m_kTexEngUnuseList = [];

    [Layout] public SceneObject m_kBtnQuit;

    private CupCountryBattlefield? m_kBattle;
    private int m_nMaxDef;
    private int m_nBattleId;
    private int m_nMaxBlueHP;
    private bool bInitFlag;
    private SceneObject? m_kTip;
    private float _docked;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <summary>With the fight's beginning. Without a siege it never shows.</summary>
    public void InitUI(int id)
    {
        if (bInitFlag)
        {
            return;
        }

        cloneNameItems();
        cloneHpItems();
        if (War.GetBattleData() is not { } siege)
        {
            return;
        }

        m_nBattleId = siege.tarCityId;
        var city = CSVCupCountryCitys.Instance().GetItem(m_nBattleId);
        m_kCityObj.SetActive(m_nBattleId != 0);
        m_kLabTitle.Owner.SetActive(m_nBattleId != 0);
        m_kLabTitle.text = city is null ? "" : ConstString.LanFormat("UI_CupCountry_Notice16", city.strName);
        (m_kLabRankRed.text, m_kLabRankBlue.text) = (NameOf(siege.fromFaction), NameOf(siege.tarFaction));
        this.Listen<bool>(MessageName.MN_CC_BattleFinish, HideItem);
        this.Listen<int, int, int>(MessageName.MN_CC_FuryState, ShowAngryFx);

        Dock();
        bInitFlag = true;
        UIEventListener.Get(m_kBtnRedHide).onClick = OnHide;
        UIEventListener.Get(m_kBtnBlueHide).onClick = OnHide;
        RunRoutine(StartFight());
    }

    public bool IsWarriorDead(int nPlayerId) => Battle.OrNull()?.IsWarriorDead(nPlayerId) ?? false;

    /// <summary>Explains a fury while its gauge is held.</summary>
    public void OnShowTip(SceneObject kGo, bool bPress)
    {
        Scenes.Destroy(m_kTip);
        m_kTip = bPress ? UIManager.Instance().ShowTip(true, false) : null;
        if (m_kTip.OrNull() is not { } tip)
        {
            return;
        }

        MotorTools.AddChild(m_kHPObj, tip);
        tip.Transform.LocalScale = Vector3.One;
        var text = ConstString.Lan(_furyTexts.ElementAtOrDefault(Array.IndexOf(m_kBtnEngList, kGo)) ?? "");
        tip.Get<UITip>()?.SetCommonText(
            SYSInfoSystem.Instance().GetNormalTextData(ConstString.Lan("UI_ResProduceNotice42"), text), false);
    }

    public void OnReqQuit(SceneObject kGo) =>
        UIManager.Instance().AskBeforeLoss(ConstString.LanFormat("UI_CupCountryNotice04"), QuitUI, OnCloseAskUI);

    public void QuitUI() => Battle.OrNull()?.FinishBattle();

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    /// <summary>The result takes its place.</summary>
    public void HideItem(bool flag)
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Release(Music);
        Scenes.Destroy(Owner);
    }

    protected override void OnCreated()
    {
        this.Listen<int>(MessageName.MN_CC_StartInit, InitUI);
        this.Listen(MessageName.MN_CC_WARRIOR_CHANGED, RefreshWarriorsList);
        AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, Music, true, 1, null);
        Array.ForEach(m_kBtnEngList, button => UIEventListener.Get(button).onPress = OnShowTip);
        UIEventListener.Get(m_kBtnQuit).onClick = OnReqQuit;
        LoadFx();
        foreach (var tween in FoldsOf(m_kBtnRedHide, m_kSprRedBg).Concat(FoldsOf(m_kBtnBlueHide, m_kSprBlueBg)))
        {
            tween.Enabled = false;
        }

        m_kHPObj.SetActive(false);
    }

    protected override void OnEveryFrame()
    {
        if (!bInitFlag)
        {
            m_kHPObj.SetActive(false);
            return;
        }

        Dock();
        _updateDefense();
        _updateDefenderHP();
        m_kLabDefWarriors.text = LogicDllInterface.CC_GetLiveCreatureCount((int)ESide.SIDE_Blue)
            .ToString(CultureInfo.InvariantCulture);
        _updateEnergy();
    }

    private CupCountryBattlefield? Battle => m_kBattle = m_kBattle.OrNull() ?? Game.Instance()?.GetCupCountryBattleField();

    // Also when a window changes its size during the siege.
    private void Dock()
    {
        var aside = new Vector3(UIUtility.GetDockOffsetX() - _docked, 0, 0);
        if (aside.X != 0)
        {
            _docked += aside.X;
            Array.ForEach([m_kDefHPObj, m_kCityHPObj, m_kTitleBlue], shown => shown.Transform.LocalPosition += aside);
            m_kTitleRed.Transform.LocalPosition -= aside;
        }
    }

    private static string NameOf(int country) =>
        War.GetFaction(country)?.strName is { } name ? ConstString.LanFormat("UI_CupCountry_Notice15", name) : "";

    private static void Fill(UISprite bar, float part, float whole) =>
        bar.Filled = whole > 0 ? Math.Clamp(part / whole, 0, 1) : 0;

    private void _updateDefense()
    {
        Battle.OrNull()?.GetChengfang(out m_nMaxDef);
        var left = LogicDllInterface.CC_GetChengfangLeft();
        m_kLabDefValue.text = ConstString.Pair("UI_CupCountry_ChengFang", left);
        Fill(m_kSprCityDef, left, m_nMaxDef);
    }

    private void _updateDefenderHP()
    {
        var left = LogicDllInterface.CC_GetSideBingliLeft((int)ESide.SIDE_Blue);
        m_kLabDefHP.text = ConstString.Pair("UI_CupCountry_Object07", left);
        Fill(m_kSprDefHP, left, m_nMaxBlueHP);
    }

    // Stones and reinforcements need a city, the defenders' arrows an open field.
    private void _updateEnergy()
    {
        LogicDllInterface.CC_GetEnergyStep(out var fullTroops, out var fullEngines, out var fullDefence, out var troops,
            out var engines, out var defence);
        var isCity = m_nBattleId != 0;
        Show(0, troops, fullTroops, true);
        Show(1, engines, fullEngines, isCity);
        Show(2, defence, fullDefence, !isCity);
        Show(3, defence, fullDefence, isCity);

        void Show(int gauge, int energy, int full, bool isUsed)
        {
            m_kTexEngUnuseList[gauge].SetActive(!isUsed);
            Fill(m_kSprEngList[gauge], isUsed ? energy * FullRing : 0, full);
        }
    }

    private IEnumerator StartFight()
    {
        var signal = ResourceMgr.SyncLoadResource("Battlefield/UI_BEGIN_FIGHT_FX_Prefab", true, false);
        signal?.Add<UIScreenRoot>();
        signal?.SetLayerBelow(Layers.NewUI);
        yield return new WaitSeconds(HornsAfter);
        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, Horns, false, 1, null);
        yield return new WaitSeconds(ShownAfter);
        AudioPlayer.Release(Horns);
        m_kHPObj.SetActive(true);
    }

    // Each troop has its name over it, the wall one for each half. Engines have none.
    private void cloneNameItems()
    {
        m_kHPItem.Owner.SetActive(false);
        if (Battle.OrNull()?.GetWarriors() is not { } troops || troops.GetMilitary(ESide.SIDE_Red) is not { } red
            || War.GetBattleData() is not { } siege)
        {
            return;
        }

        m_nMaxBlueHP = siege.tarCreatures?.Sum(static man => man.maxBingli) ?? 0;
        foreach (var troop in red.GetWarriors().Where(static troop => troop.GetWarriorMiliType() <= CC_DllMT_QiBing))
        {
            m_kRedUIItems.Add(AddName(ESide.SIDE_Red, troop, m_kRedUIItems.Count));
        }

        var rank = m_kRedUIItems.Count + 1;
        foreach (var troop in troops.GetMilitary(ESide.SIDE_Blue)?.GetWarriors() ?? [])
        {
            var isWall = troop.GetWarriorMiliType() == CC_DllMT_Wall;
            for (var half = 1; half <= (isWall ? 2 : 1); half++)
            {
                var bar = AddName(ESide.SIDE_Blue, troop, rank++);
                m_kBlueUIItems.Add(bar);
                if (isWall)
                {
                    bar.SetWall(half);
                }
            }
        }
    }

    private UICupCountryHPItem AddName(ESide side, CupCountryBattleWarrior troop, int rank)
    {
        var bar = Scenes.Copy(m_kHPItem.Owner, m_kHPObj.Transform).Get<UICupCountryHPItem>()!;
        bar.SetData(side, troop, rank);
        return bar;
    }
}

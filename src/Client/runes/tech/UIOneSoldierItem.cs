using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The page of an arm: its soldiers, and the four techs that they learn at their rank.</summary>
public class UIOneSoldierItem : Component
{
    public const string fontColor = UITechNew.fontColor;
    public const float TexScale = 0.77f;
    public const int TECH_COUNT = SoldierTechs.TechsOfARank;

    /// <summary>The mark of a level that is missing, and those of levels that are held.</summary>
    public static readonly string[] TechLvlSpr =
        ["shengjizhishi2", "shengjizhishi", "shengjizhishi", "shengjizhishi", "shengjizhishi"];

    private const string TechColor = "[1b8faa]", TransparentPicture = "UI/Bg/Transparent";
    private const int GainsOfATech = 3;
    private const int TipOnTap = 2;
    private const float PriceScale = 0.4f;

    private static readonly string[] _totals = ["Force", "Intelligence", "Strength"];
    private static readonly string[] _gains = ["ForceWithColon", "IntelligenceWithColon", "StrengthWithColon"];

    [Layout] public UITechNew m_kUIRoot;
    [Layout] public SceneObject[] m_kTechUpgBtn = [];
    [Layout] public SceneObject[] m_arrTechBtn = [];
    [Layout] public UILabel[] m_arrTechName = [];
    [Layout] public UIPicture[] m_arrTechImage = [];
    [Layout] public UILabel[] m_arrTechBonus = [];
    [Layout] public UILabel[] m_kResBonus = [];
    [Layout] public SceneObject[] m_kTechPowerSpr = [];
    [Layout] public UILabel[] m_kTechPowerNeed = [];
    [Layout] public UISprite[] m_arrTech1Lvl = [];
    [Layout] public UISprite[] m_arrTech2Lvl = [];
    [Layout] public UISprite[] m_arrTech3Lvl = [];
    [Layout] public UISprite[] m_arrTech4Lvl = [];
    [Layout] public UILabel m_soldierName;
    [Layout] public UIPicture m_soldierTex;
    [Layout] public UILabel m_totalWuliBonus;
    [Layout] public UILabel m_totalZhiliBonus;
    [Layout] public UILabel m_totalBingliBonus;
    [Layout] public UILabel m_kTotalSpAtkBonus;
    [Layout] public UILabel m_kTotalSpAtkRadiusBonus;
    [Layout] public SceneObject m_soldierUpgBtn;

    private UISprite[][] m_arrTechLvl = [];
    private EMiliType m_eMilitype;

    private static PlayerData Data => PlayerData.Instance();

    public void SetMiliType(EMiliType eType)
    {
        m_eMilitype = eType;
        Owner.Name = $"Soldiers{(int)eType}";
        if ((int)eType is >= 0 and < SoldierTechs.Arms)
        {
            m_kTotalSpAtkBonus.Owner.SetActive(eType != EMiliType.MT_GongBing);
            m_kTotalSpAtkRadiusBonus.Owner.SetActive(eType == EMiliType.MT_GongBing);
            m_kResBonus[^1].Owner.SetActive(true);
        }

        refreshUI();
    }

    public void refreshUI()
    {
        if (TechSystem.Learned(m_eMilitype) is not { } learned
            || TechSystem.GetCurrentSoldierItem(m_eMilitype) is not { } soldier)
        {
            return;
        }

        m_soldierName.text = soldier.strName;
        ShowTotals();
        for (var tech = 0; tech < TECH_COUNT; tech++)
        {
            ShowTech(learned.level, learned.itemsLevel.At(tech), tech);
        }

        RenderUtility.LoadUITextureColoredORDefult(m_soldierTex, soldier.strImgName, TransparentPicture, true);
        m_soldierTex.TakeOwnSize();
        m_soldierUpgBtn.SetActive(learned.level < SoldierTechs.Ranks && SoldierTechs.HasAllTechs(learned));
    }

    public void OnTechUpgrade(SceneObject? go)
    {
        var tech = Array.IndexOf(m_kTechUpgBtn, go);
        if (TechSystem.GetNextTechLevelItem(m_eMilitype, tech) is { } next
            && UICost.Suffices(new Reward(ERewardType.RT_TechPower, 0, next.nStar), ConstString.Lan("TechPowerNotEnough")))
        {
            TechSystem.TechUpgrade(m_eMilitype, tech);
        }
    }

    public void OnSoldierUpgrade(SceneObject? go) => m_kUIRoot.OnEnterSoldierUpgrade(m_eMilitype);

    protected override void OnCreated()
    {
        m_arrTechLvl = [m_arrTech1Lvl, m_arrTech2Lvl, m_arrTech3Lvl, m_arrTech4Lvl];
        UIEventListener.Get(m_soldierUpgBtn).onClick = OnSoldierUpgrade;
        for (var tech = 0; tech < TECH_COUNT; tech++)
        {
            var index = tech;
            UIEventListener.Get(m_kTechUpgBtn[tech]).onClick = OnTechUpgrade;
            UIEventListener.Get(m_arrTechImage[tech].Owner).onClick = _ => m_kUIRoot.OnEnterTechUpgrade(m_eMilitype, index);
        }
    }

    protected override void OnFirstFrame()
    {
        foreach (var holder in m_kTechPowerSpr)
        {
            var icon = SYSInfoSystem.Instance().GetResIcon().PlaceUnder(holder, Vector3.One, PriceScale);
            icon?.SetResData(SYSInfoSystem.Instance().SetNewResData(ERewardType.RT_TechPower, 0, 0, 0));
            icon?.SetTip(TipOnTap, ETipPosititon.ETC_Nomarl);
        }

        this.Watch(() => (Data.GetDataDirtyFlag(DataTypeIndex.DTI_Tech), Data.GetDataDirtyFlag(DataTypeIndex.DTI_Base_Assets)),
            refreshUI);
    }

    // What is settled with the earlier ranks, and what this one's techs add.
    private void ShowTotals()
    {
        var settled = (TechGains.Of(TechSystem.GetPlayerSoldierUpgradePath(m_eMilitype))
            + TechGains.Of(TechSystem.GetPlayerBeforeTechPath(m_eMilitype))).All;
        var current = TechGains.Of(TechSystem.GetPlayerCurrentTechPath(m_eMilitype)).All;
        foreach (var (i, label) in ((UILabel[])[m_totalWuliBonus, m_totalZhiliBonus, m_totalBingliBonus]).Index())
        {
            label.text =
                ConstString.Pair(_totals[i],
                    $"{TechGains.Percent(settled[i])}% +{fontColor}({TechGains.Percent(current[i])}%)");
        }

        var special = TechGains.SpecialAttack(m_eMilitype, TechSystem.GetPlayerSoldierUpgradePath(m_eMilitype),
            TechSystem.GetPlayerTechUpgradePath(m_eMilitype));
        m_kTotalSpAtkBonus.text = m_kTotalSpAtkRadiusBonus.text =
            ConstString.Lan("SpecialATK") + ConstString.LanFormat("BonusTextFormat", TechGains.NearestPercent(special));
    }

    private void ShowTech(int rank, int level, int tech)
    {
        if (TechSystem.GetTechItem(m_eMilitype, rank, tech) is { } row)
        {
            m_arrTechName[tech].text = TechColor + row.strTechName;
            RenderUtility.LoadUITextureColoredORDefult(m_arrTechImage[tech], row.strTechImg, TransparentPicture, true);
        }

        foreach (var (i, mark) in m_arrTechLvl[tech].Index())
        {
            mark.Sprite = TechLvlSpr[level > i ? i + 1 : 0];
        }

        var next = TechSystem.GetNextTechLevelItem(m_eMilitype, tech);
        m_arrTechBtn[tech].SetActive(next is not null);
        m_kTechUpgBtn[tech].Get<BoxCollider>()?.Enabled = next is not null;
        m_kTechPowerSpr[tech].SetActive(next is not null);
        m_kTechPowerNeed[tech].text = $"{next?.nStar}";
        var lines = next is null ? [ConstString.Lan("UpgradeIsComplete")] : GainsAfter(next, tech);
        for (var line = 0; line < GainsOfATech; line++)
        {
            m_arrTechBonus[(tech * GainsOfATech) + line].text = lines.ElementAtOrDefault(line) ?? "";
        }

        m_kResBonus[tech].text = next is null ? "" : RestraintAfter(next, tech);
    }

    // What all steps of the tech give with the next one.
    private List<string> GainsAfter(CSVTechLevel.Item next, int tech) =>
        [.. TechGains.Of([.. TechSystem.GetPlayerCurrentTechPath(m_eMilitype, tech), next]).All.Index().Where(static gain => gain.Item != 0)
            .Select(static gain => $"{ConstString.Lan(_gains[gain.Index])} +{TechGains.Percent(gain.Item)}%")];

    private string RestraintAfter(CSVTechLevel.Item next, int tech)
    {
        var gain = TechGains.Restraint(m_eMilitype, [.. TechSystem.GetPlayerCurrentTechPath(m_eMilitype, tech), next]);
        return gain == 0
            ? ""
            : ConstString.LanFormat("UpgDescTextFormat1", TechGains.Name(TechSystem.ResTarget[(int)m_eMilitype]),
                ConstString.Lan("KillAndWound"), TechGains.Percent(gain));
    }
}

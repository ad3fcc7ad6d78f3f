using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The panels that raise a tech or the soldiers' rank, and the way to forget everything.</summary>
public partial class UITechNew
{
    private const string TransparentPicture = "UI/Bg/Transparent";

    [Layout] public SceneObject m_techPanel;
    [Layout] public UISprite m_techSprite;
    [Layout] public UILabel m_techName;
    [Layout] public UILabel m_techDesc;
    [Layout] public UILabel m_techLevel;
    [Layout] public SceneObject m_techNeedTitle;
    [Layout] public SceneObject m_techHammer;
    [Layout] public UILabel m_techNeed;
    [Layout] public UILabel[] m_techBonus = [];
    [Layout] public UILabel m_techUpgradeDesc;
    [Layout] public SceneObject m_techConfirm;
    [Layout] public SceneObject m_techCancel;
    [Layout] public SceneObject m_soldierPanel;
    [Layout] public UIPicture[] m_soldierTex = [];
    [Layout] public UILabel m_soldierName;
    [Layout] public UILabel m_soldierDesc;
    [Layout] public UILabel m_soldierNeed;
    [Layout] public UILabel[] m_soldierBonus = [];
    [Layout] public UILabel m_soldierSpecial;
    [Layout] public SceneObject m_soldierConfirm;
    [Layout] public SceneObject m_soldierCancel;

    private static readonly string[] _abilities = ["ForceWithColon", "IntelligenceWithColon", "StrengthWithColon"];

    private EMiliType m_eCurMiliType;
    private int m_nCurLevelUpTechIndex;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    public void OnEnterSoldierUpgrade(EMiliType eType)
    {
        m_eCurMiliType = eType;
        m_soldierPanel.SetActive(true);
        refSoldierUI();
    }

    public void OnEnterTechUpgrade(EMiliType eType, int nTechIndex)
    {
        (m_eCurMiliType, m_nCurLevelUpTechIndex) = (eType, nTechIndex);
        m_techPanel.SetActive(true);
        refTechUI();
    }

    public void onTechConfirm(SceneObject? go)
    {
        if (TechSystem.GetNextTechLevelItem(m_eCurMiliType, m_nCurLevelUpTechIndex) is not { } next)
        {
            SYSInfoSystem.ToastKey("TechLevelIsTop");
            return;
        }

        if (UICost.Suffices(new Reward(ERewardType.RT_TechPower, 0, next.nStar), ConstString.Lan("TechPowerNotEnough")))
        {
            TechSystem.TechUpgrade(m_eCurMiliType, m_nCurLevelUpTechIndex);
        }

        onTechCancel(go);
    }

    public void onTechCancel(SceneObject? go) => m_techPanel.SetActive(false);

    public void onSoldierConfirm(SceneObject? go)
    {
        if (TechSystem.GetNextSoldierItem(m_eCurMiliType) is not { } next)
        {
            SYSInfoSystem.ToastKey("SoldierLevelIsTop");
        }
        else if (UICost.Suffices(new Reward(ERewardType.RT_TechPower, 0, next.nNeedStar), ConstString.Lan("TechPowerNotEnough")))
        {
            UIManager.Instance().ShowConfirmAskUI(UICost.Question(ConstString.Lan("UI_Tech_UpgradeConfirm"),
                new Reward(ERewardType.RT_TechPower, 0, next.nNeedStar)), () =>
            {
                TechSystem.SoldierUpgrade(m_eCurMiliType);
                onSoldierCancel(go);
            }, UIManager.Instance().OnCloseConfirmAskUI);
        }
    }

    public void onSoldierCancel(SceneObject? go) => m_soldierPanel.SetActive(false);

    public void onAddTechPower(SceneObject? go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_SHOP, 0, 0);

    public void OnCleanTechPower(SceneObject? go)
    {
        if (TechSystem.IsTechEmpty())
        {
            return;
        }

        var isMoney = go == m_kCleanTechPowerMoney;
        UIManager.Instance().ShowConfirmAskUI(
            ConstString.Lan(isMoney ? "AskCleanTechPower" : "AskCleanTechPowerCardSoul"),
            isMoney ? CleanForMoney : CleanForSouls, null);
    }

    public void refTechUI()
    {
        var (arm, index) = (m_eCurMiliType, m_nCurLevelUpTechIndex);
        var rank = TechSystem.Learned(arm)?.level ?? 0;
        if (TechSystem.GetTechItem(arm, rank, index) is not { } tech)
        {
            return;
        }

        m_techSprite.Sprite = tech.strTechImg[(tech.strTechImg.LastIndexOf('/') + 1)..];
        (m_techName.text, m_techDesc.text) = (tech.strTechName, tech.strDesc);
        var path = TechSystem.GetPlayerCurrentTechPath(arm, index);
        var next = TechSystem.GetNextTechLevelItem(arm, index);
        m_techLevel.text = StringHelper.Level(path.Count)
            + (next is null ? "" : $" -- {StringHelper.Level(path.Count + 1)}");
        m_techNeed.text = next is null ? "" : Price(next.nStar);
        foreach (var part in (SceneObject[])[m_techNeedTitle, m_techHammer, m_techNeed.Owner, m_techConfirm])
        {
            part.SetActive(next is not null);
        }

        ShowTechGains(TechGains.Of(path), next is null ? default : TechGains.Of([next]));
        m_techUpgradeDesc.text = RestraintOf(arm, TechGains.NearestPercent(TechGains.Restraint(arm, path)), next);
    }

    public void refSoldierUI()
    {
        var arm = m_eCurMiliType;
        if (TechSystem.GetNextSoldierItem(arm) is not { } next)
        {
            return;
        }

        foreach (var (type, picture) in m_soldierTex.Index())
        {
            picture.Owner.SetActive(type == (int)arm);
        }

        RenderUtility.LoadUITextureColoredORDefult(m_soldierTex[(int)arm], next.strImgName, TransparentPicture, true);
        (m_soldierName.text, m_soldierDesc.text, m_soldierNeed.text) =
            (fontColor + next.strName, next.strDesc, Price(next.nNeedStar));
        var (now, gains) = (TechGains.OfPlayer(arm).All, TechGains.Of([next]).All);
        foreach (var (i, label) in m_soldierBonus.Index())
        {
            label.text = ConstString.Lan(_abilities[i])
                + ConstString.LanFormat("SoldierBonusTextFormat", TechGains.Percent(now[i]), fontColor,
                    TechGains.Percent(gains[i]));
        }

        m_soldierSpecial.text = SpecialAttackOf(arm, next) + TacticsOf(next);
    }

    /// <summary>What the points are for, and where more come from.</summary>
    protected void OnPoints() =>
        UIManager.Instance().ShowTip(false, false)?.Get<UITip>()?.SetItem((int)ERewardType.RT_TechPower, 0);

    private static string Price(int points) =>
        Hub.GetTechPower() < points ? Hub.SetColor($"{points:N0}", ETextColor.ETC_Red) : $"{points:N0}";

    private void RefreshUpgradePanels()
    {
        if (m_techPanel.ActiveInScene)
        {
            refTechUI();
        }

        if (m_soldierPanel.ActiveInScene)
        {
            refSoldierUI();
        }
    }

    private void UIListen()
    {
        UIEventListener.Get(m_techConfirm).onClick = onTechConfirm;
        UIEventListener.Get(m_techCancel).onClick = onTechCancel;
        UIEventListener.Get(m_soldierConfirm).onClick = onSoldierConfirm;
        UIEventListener.Get(m_soldierCancel).onClick = onSoldierCancel;
        UIEventListener.Get(m_kAddTechPower).onClick = onAddTechPower;
        UIEventListener.Get(m_kCleanTechPowerMoney).onClick = OnCleanTechPower;
        UIEventListener.Get(m_kCleanTechPowerCardSoul).onClick = OnCleanTechPower;
    }

    // The values that the tech has or gains fill the labels from the first.
    private void ShowTechGains(TechGains now, TechGains gains)
    {
        List<string> lines = [];
        for (var i = 0; i < _abilities.Length; i++)
        {
            var (held, gained) = (now.All[i], gains.All[i]);
            if (held != 0 || gained != 0)
            {
                lines.Add($"{ConstString.Lan(_abilities[i])}{TechGains.Percent(held)}%"
                    + (gained == 0 ? "" : $"{fontColor}(+{TechGains.Percent(gained)}%)"));
            }
        }

        foreach (var (i, label) in m_techBonus.Index())
        {
            label.text = lines.ElementAtOrDefault(i) ?? "";
        }
    }

    private static string RestraintOf(EMiliType arm, int sum, CSVTechLevel.Item? next) => next switch
    {
        { nResMiliType: -1 } => "",
        { } step => ConstString.LanFormat("UpgDescTextFormat2", TechGains.Name((EMiliType)step.nResMiliType),
            ConstString.Lan("KillAndWound"), sum, TechGains.Percent(step.fResBonus)),
        _ => sum == 0 ? ""
            : ConstString.LanFormat("UpgDescTextFormat1", TechGains.Name(TechSystem.ResTarget[(int)arm]),
                ConstString.Lan("KillAndWound"), sum),
    };

    private static string SpecialAttackOf(EMiliType arm, CSVSoldier.Item next) =>
        next.fSpAtkBonus != 0
            ? $"{ConstString.Lan("SpecialATK")}{ConstString.Lan("Colon")}{UTF8String.GetSpAtkName(TechSystem.MiliSpAtkType[(int)arm])}"
                + $"{ConstString.Lan("ATK")} +{TechGains.Percent(next.fSpAtkBonus)}%"
            : "";

    private static string TacticsOf(CSVSoldier.Item next)
    {
        var names = next.nUnlockOperation == -1 ? ""
            : string.Concat(CSVZhanfa.Instance().m_kItems.Values
                .Where(tactic => (next.nUnlockOperation & (1 << tactic.id)) != 0)
                .Select(static tactic => tactic.strOpName + " "));
        return names.Length == 0 ? "" : $"\n{ConstString.Lan("OpenOperation")}{names}";
    }

    private static void CleanForMoney() =>
        Clean(ERewardType.RT_Money, SoldierTechs.ResetMoney, "MoneyNotEnough", TechSystem.CleanTechPowerMoney);

    private static void CleanForSouls() =>
        Clean(ERewardType.RT_CardSoul, SoldierTechs.ResetSouls, "CardSoulNotEnough", TechSystem.CleanTechPowerCardSoul);

    private static void Clean(ERewardType kind, int price, string shortage, Action clean)
    {
        if (PlayerData.Instance().GetDataObject<velmorprotocol.SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets) is null)
        {
            return;
        }

        if (UICost.Suffices(new Reward(kind, 0, price), ConstString.Lan(shortage)))
        {
            clean();
        }
    }
}

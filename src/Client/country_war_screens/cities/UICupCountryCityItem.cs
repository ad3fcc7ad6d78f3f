using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The label over a city of the map. In short it shows the name, the wall and the defenders; once it is selected also
/// what the city brings and what the player can do there.
/// </summary>
public partial class UICupCountryCityItem : Component
{
    private const float ProtectionCheck = 0.5f;
    private const string Unknown = " ? ? ";
    private const string FullIncome = "PerHour";

    private static readonly Vector3 _aboveBuilding = new(0, 2, 0);
    private static readonly Color _defence = WarUI.Colour(125, 255, 143);
    private static readonly Color _attack = WarUI.Colour(252, 107, 107);

    [Layout] public UICupCountry m_kPanelCountry;
    [Layout] public SceneObject m_kSummaryPanel;
    [Layout] public SceneObject m_kParticularPanel;
    [Layout] public SceneObject m_kBtnCity;
    [Layout] public UILabel m_kLabMove;
    [Layout] public SceneObject m_kMyFunctionBtnsPanel;
    [Layout] public SceneObject m_kEnemyBtnsPanel;
    [Layout] public UILabel m_kLbSummaryName;
    [Layout] public UILabel m_kLbParticularCityName;
    [Layout] public UILabel m_kLbSummaryZhuShouJun;
    [Layout] public UILabel m_kLbParticularChengFang;
    [Layout] public UILabel m_kLbParticularZhuShouJun;
    [Layout] public UILabel m_kLbParticularJiangLing;
    [Layout] public UILabel m_kLbResType0;
    [Layout] public UILabel m_kLbResType1;
    [Layout] public UILabel m_kLbResType2;
    [Layout] public UISprite m_kSpSummaryChengFangBar;
    [Layout] public UIWidget m_kSummaryColour;
    [Layout] public UIPicture m_kSummaryBg;
    [Layout] public SceneObject m_kImInCity;
    [Layout] public SceneObject m_kCityBuff;
    [Layout] public UIPicture m_kCityBuffIcon;
    [Layout] public UILabel m_kLabBuff;
    [Layout] public UIPicture m_kTexBuff;
    [Layout] public UILabel m_kLabBuffOut;
    [Layout] public UIPicture m_kTexBuffOut;
    [Layout] public UIWidget m_kTexBuffBg;
    [Layout] public SceneObject m_kSetTagReminderRoot;
    [Layout] public SceneObject m_kChengFangAnimation;
    [Layout] public UILabel m_kLabChengFangRecover;

    public int m_cityID;
    public CSVCupCountryCitys.Item? m_cityCsv;
    public CCCity? m_cityInfo;
    public int myFaction;
    public OnCitySelect? m_onCitySelect;

    private int m_nChengFang;
    private int m_nChengFangPend;
    private float m_nChengFangRecoverTime;
    private float frenTime;
    private CSVCupCountryConf.Item? m_kCSVConfItem;
    private ECCOfficerTagType m_eCCTagType;
    private SceneObject? m_kOfficerAttackTagFx;
    private SceneObject? m_kOfficerDefendTagFx;
    private SceneObject? m_kOfficerProtectFx;

    public delegate void OnCitySelect(SceneObject go);

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <summary>The form for its wall is open, and stays so when the map is moved.</summary>
    public bool ShowsWall => m_kZhuChengPanel.Owner.Active;

    private SceneObject m_kMainRoot => m_kPanelCountry.m_kMainRoot;

    public void setData(int cityID)
    {
        m_kSummaryPanel.SetActive(true);
        m_kParticularPanel.SetActive(false);
        m_cityID = cityID;
        m_kBtnCity.Name = $"Label{cityID}";
        m_cityCsv = CSVCupCountryCitys.Instance().GetItem(cityID);
        if (m_cityCsv is null)
        {
            DebugEx.LogError("CSVCupCountryCitys is null.");
            return;
        }

        var strengthens = m_cityCsv.nQixieType < CountryWarRules.Engines;
        m_kCityBuff.SetActive(strengthens);
        if (strengthens)
        {
            WarUI.Show(m_kCityBuffIcon, WarUI.CUP_COUNTRY_QIXIELIGHTICON[m_cityCsv.nQixieType]);
        }

        if (m_kCSVConfItem is not { nResourcePeriod: > 0 } rules)
        {
            DebugEx.LogError("CSVCupCountryConf表的resourcePeriod列为空");
            return;
        }

        foreach (var (kind, (label, key)) in new[]
        {
            (m_kLbResType0, "UI_CupCountry_PropertyTie"), (m_kLbResType1, "UI_CupCountry_PropertyMu"),
            (m_kLbResType2, "UI_CupCountry_PropertyShi"),
        }.Index())
        {
            label.text =
                $"{ConstString.Lan(key)}{(int)(3600f / rules.nResourcePeriod * m_cityCsv.nResRate[kind]):N0}{ConstString.Lan(FullIncome)}";
        }

        m_cityInfo = War.findCityByCityID(cityID);
        if (m_cityInfo is not null)
        {
            RefreshUI(m_cityInfo);
        }

        ForgetReinforcement();
        UpdateProtected();
    }

    public void RefreshUI(CCCity city)
    {
        if (m_cityInfo is null || CSVCupCountryCitys.Instance().GetItem(city.csvID) is not { } row)
        {
            DebugEx.Log($"CSVCupCountryCitys表中，cityID={city.csvID}的信息为null.");
            return;
        }

        if (city.faction != m_cityInfo.faction)
        {
            // What helps to storm a city says nothing about holding it, and the other way round.
            ForgetReinforcement();
        }

        (m_cityCsv, m_cityInfo, myFaction) = (row, city, War.getMyselfFaction());

        // Nobody sees foreigners build.
        (m_nChengFang, m_nChengFangPend) = (city.chengfang, city.faction == War.getMyselfFaction() ? city.chengfangPend : 0);
        m_kLbSummaryName.text = row.strName;
        m_kLbParticularCityName.text =
            row.strName + ConstString.LanFormat("UI_CupCountry_Notice66", ConstString.Lan("UI_CupCountry_CityRewardCoeff")
                + $"+{row.dRewardCoeff.ToString(CultureInfo.InvariantCulture)}");
        var isOwn = city.faction == myFaction;
        if (War.GetFaction(city.faction) is { nColor.Length: 4 } country)
        {
            m_kSummaryColour.color = WarUI.ColourOf(country.nColor);
        }

        WarUI.Show(m_kSummaryBg, "UI/WorldWar/CityItem/bg_troops_0" + (isOwn ? "1_tex" : "2_tex"));
        m_kSpSummaryChengFangBar.Sprite = isOwn ? "ProgressBarFg_troops" : "ProgressBarFg_troops02";
        if (isOwn)
        {
            ShowMove();
            ShowFigures(row, city.chengfang, city.totalZhanli, city.playerCnt, true);
        }
        else
        {
            // Of foreign cities a country knows what it saw in its last battle there.
            War.GetCityLastBattleInfo(city.lastBattleInfo, myFaction, out _, out var wall, out var troops, out var men);
            ShowFigures(row, wall, troops, men, wall != 0 || troops != 0);
        }

        // Taken while somebody reads its card: something else can be done there now.
        if (m_kParticularPanel.Active)
        {
            ShowWhatCanBeDone();
        }
    }

    /// <summary>Opens the details, or marks the city while an officer marks cities.</summary>
    public void SelectCity(bool select)
    {
        if (!select || War.getMyselfInfo() is null)
        {
            m_kSummaryPanel.SetActive(true);
            m_kParticularPanel.SetActive(false);
            return;
        }

        War.OnReqCityBuff(m_cityID);
        if (m_eCCTagType != ECCOfficerTagType.ECCTT_NONE)
        {
            MarkCity();
            return;
        }

        m_kSummaryPanel.SetActive(false);
        ShowWhatCanBeDone();
        m_kParticularPanel.SetActive(true);
    }

    public void SetSelfInCity(bool inCity) => m_kImInCity.SetActive(inCity);

    public int getCityFaction() => m_cityInfo?.faction ?? 0;

    public bool IsMyFaction() => m_cityInfo is { } city && city.faction == War.getMyselfFaction();

    public void OnShowPanel(SceneObject go) => m_onCitySelect?.Invoke(Owner);

    /// <summary>Shows what the officers have marked, and in marking what can be.</summary>
    public void RefreshUINew()
    {
        if (War.GetCountryInfo() is not { } country)
        {
            DebugEx.Log("kCCFactionInfo == null");
            return;
        }

        var isAttacked = country.tagAttackCitys?.Contains(m_cityID) == true;
        var isDefended = country.tagDefenceCitys?.Contains(m_cityID) == true;
        m_kSetTagReminderRoot.SetActive(m_eCCTagType switch
        {
            ECCOfficerTagType.ECCTT_ATTACK => !isAttacked && War.findMyFactionAllAdjacentCitys().Contains(m_cityID),
            ECCOfficerTagType.ECCTT_WITHDRAWATTACK => isAttacked,
            ECCOfficerTagType.ECCTT_DEFEND => !isDefended && IsMyFaction(),
            ECCOfficerTagType.ECCTT_WITHDRAWDEFEND => isDefended,
            _ => false,
        });
        Stand(ref m_kOfficerAttackTagFx, "Guozhan/cupcountry_king_attack_prefab", isAttacked);
        Stand(ref m_kOfficerDefendTagFx, "Guozhan/cupcountry_king_defend_prefab", isDefended);
    }

    /// <summary>The server's answer on the selected city: its reinforcements and its wall.</summary>
    public void RefreshBuff(GameEvent answer)
    {
        if (answer.intparam is not [var city, var kind, var count, ..] || city != m_cityID)
        {
            return;
        }

        if ((ECupCountryCityBuff)kind is ECupCountryCityBuff.ECCCB_Attack or ECupCountryCityBuff.ECCCB_Define)
        {
            ShowReinforcement((ECupCountryCityBuff)kind, count);
        }

        if (count == 0)
        {
            m_kLabBuffOut.color = Color.White;
        }

        if (answer.uintparam is [var wall, var pending, ..] && War.findCityByCityID(m_cityID) is { } known)
        {
            (known.chengfang, known.chengfangPend) = ((int)wall, (int)pending);
            m_kZhuChengPanel.RefreshUI(known);
        }
    }

    protected override void OnCreated()
    {
        m_kCSVConfItem = War.GetCupCountryConf();
        BindButtons();
        this.Listen<int>(MessageName.MN_CC_OpenZhuChengPanel, OnReopenZhuChengPanel);
        this.Listen<GameEvent>(MessageName.MN_CC_CityBuff, RefreshBuff);
        this.Listen<ECCOfficerTagType>(MessageName.MN_CC_OfficerTagType, OnChangeTagType);
        this.Listen(MessageName.MN_CC_SYNC_FACTION_INFO, RefreshUINew);
    }

    protected override void OnEveryFrame()
    {
        Recover();
        UpdateProtected();
        WarUI.Raise(this, m_kParticularPanel.Active || ShowsWall);
        if (m_kParticularPanel.Active)
        {
            WarUI.KeepInView(m_kParticularPanel);
        }
    }

    private void ShowWhatCanBeDone()
    {
        var isOwn = IsMyFaction();
        m_kMyFunctionBtnsPanel.SetActive(isOwn);
        m_kEnemyBtnsPanel.SetActive(!isOwn);
        if (isOwn)
        {
            m_kBtnMove.SetActive(War.getMyselfInfo()?.city != m_cityID);
            ShowMove();
        }
    }

    // It depends on where the player is now.
    private void ShowMove() =>
        m_kLabMove.text = ConstString.Lan(IsShanZeiMove() ? "UI_CupCountry_Notice57" : "UI_CupCountryNotice36");

    private static string Titled(string key, string value) => ConstString.Lan(key) + value;

    private void ShowFigures(CSVCupCountryCitys.Item row, int wall, int troops, int men, bool areKnown)
    {
        m_kSpSummaryChengFangBar.Filled = areKnown ? (float)wall / row.nCfMax : 1;
        var generals = areKnown ? men.ToString(CultureInfo.InvariantCulture) : Unknown;
        m_kLbSummaryZhuShouJun.text = generals;
        m_kLbParticularChengFang.text = Titled("UI_CupCountry_PropertyChengFang",
            $"{(areKnown ? WarUI.Short(wall) : Unknown)}/{WarUI.Short(row.nCfMax)}");
        m_kLbParticularZhuShouJun.text = Titled("UI_CupCountry_PropertyZhuShouJun", areKnown ? WarUI.Short(troops) : Unknown);
        m_kLbParticularJiangLing.text = Titled("UI_CupCountry_PropertyJiangLing", generals);
    }

    private void ForgetReinforcement()
    {
        m_kTexBuff.Owner.SetActive(false);
        m_kTexBuffBg.Owner.SetActive(false);
        m_kLabBuff.text = ConstString.Lan("UI_CupCountry_Harassing08");
    }

    private void ShowReinforcement(ECupCountryCityBuff kind, int count)
    {
        var (icon, title, tint) = kind == ECupCountryCityBuff.ECCCB_Define
            ? ("UI/WorldWar/CityItem/icon_defend_tex", "UI_CupCountry_Harassing07", _defence)
            : ("UI/WorldWar/CityItem/icon_attack_tex", "UI_CupCountry_Harassing06", _attack);
        var most = War.GetZengBingLimit(kind, m_cityID);
        var ink = count == 0 ? "[FFFFFF]" : count < most ? "[73ff72]" : "[FF0000]";
        WarUI.Show(m_kTexBuff, icon);
        WarUI.Show(m_kTexBuffOut, icon);
        m_kLabBuff.text = ConstString.LanFormat("UI_CupCountry_Harassing09", ConstString.Lan(title), $"{ink}{count:N0} / {most:N0}");
        m_kLabBuffOut.text = ConstString.LanFormat("UI_CupCountry_Harassing09", ConstString.Lan(title), $"{count:N0}");
        m_kTexBuff.Owner.SetActive(true);
        (m_kLabBuffOut.color, m_kTexBuffBg.color) = (tint, tint);
        m_kTexBuffBg.Owner.SetActive(true);
    }

    // What was built flows into the wall step by step, as it does on the server.
    private void Recover()
    {
        if (m_nChengFangPend <= 0 || m_cityCsv is not { } row || m_nChengFang >= row.nCfMax || m_kCSVConfItem is not { } rules
            || FrameTime.Now < m_nChengFangRecoverTime + rules.nChengfangPeriod)
        {
            return;
        }

        m_nChengFangRecoverTime = FrameTime.Now;
        m_kChengFangAnimation.SetActive(false);
        m_kChengFangAnimation.SetActive(true);
        Array.ForEach(m_kChengFangAnimation.GetAllBelow<ClipPlayer>(), static clip => clip.Play());
        var step = Math.Min(m_nChengFangPend, row.nZhuchengRecoverSpeed);
        m_kLabChengFangRecover.text = ConstString.LanFormat("UI_CupCountry_Text23", step);
        (m_nChengFang, m_nChengFangPend) = (m_nChengFang + step, m_nChengFangPend - step);
        m_kSpSummaryChengFangBar.Filled = (float)m_nChengFang / row.nCfMax;
    }

    private void UpdateProtected()
    {
        if (frenTime <= ProtectionCheck)
        {
            frenTime += FrameTime.Delta;
            return;
        }

        frenTime = 0;
        if (m_cityInfo is { } city)
        {
            Stand(ref m_kOfficerProtectFx, "Guozhan/cupcountry_protect_prefab", IsProtected(city.faction));
        }
    }

    private static bool IsProtected(int country) =>
        country <= CountryWarRules.LastCountry && War.GetCountryIsInProtected(country);

    private void Stand(ref SceneObject? sign, string path, bool isShown)
    {
        sign = sign.OrNull();
        if (isShown && sign is null && (sign = Owner.GetAbove<UICupCountry>()?.LoadThing(path)) is not null)
        {
            sign.Transform.Position = War.findCityBuildingByCityID(m_cityID) + _aboveBuilding;
        }

        sign?.SetActive(isShown);
    }

    private void OnChangeTagType(ECCOfficerTagType type)
    {
        m_eCCTagType = type;
        if (type == ECCOfficerTagType.ECCTT_NONE)
        {
            m_kSetTagReminderRoot.SetActive(false);
        }

        RefreshUINew();
    }

    private void MarkCity()
    {
        if (!m_kSetTagReminderRoot.Active)
        {
            WarUI.Notice("UI_CupCountry_Notice98");
            return;
        }

        var withdraws = m_eCCTagType is ECCOfficerTagType.ECCTT_WITHDRAWATTACK or ECCOfficerTagType.ECCTT_WITHDRAWDEFEND;
        var defends = m_eCCTagType is ECCOfficerTagType.ECCTT_DEFEND or ECCOfficerTagType.ECCTT_WITHDRAWDEFEND;
        War.SendSetOfficerTag((int)(withdraws ? ECCTagAction.Withdraw : ECCTagAction.Set),
            (int)(defends ? ECCTagAim.Defence : ECCTagAim.Attack), m_cityID);
        m_kMainRoot.SetActive(true);
        m_kSetTagReminderRoot.SetActive(false);
        MessageHelper.Broadcast(MessageName.MN_CC_OfficerTagType, ECCOfficerTagType.ECCTT_NONE);
    }
}

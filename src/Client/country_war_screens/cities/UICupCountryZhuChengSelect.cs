using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.eCCResType;

namespace Client;

/// <summary>Strengthens a city's wall with iron, wood or grain.</summary>
public class UICupCountryZhuChengSelect : Component
{
    private static readonly string[] _names = ["UI_CupCountry_Tie", "UI_CupCountry_Mu", "UI_CupCountry_LC"];
    private static readonly string[] _lacks =
        ["UI_CupCountry_TieNotEnough", "UI_CupCountry_MuNotEnough", "UI_CupCountry_LCNotEnough"];

    [Layout] public SceneObject thisPanel;
    [Layout] public UILabel m_kCityName;
    [Layout] public UILabel m_kChengFang;
    [Layout] public UILabel m_kIncreaseChengFang;
    [Layout] public UILabel m_kLabChengFangRecoverSpeed;
    [Layout] public UILabel m_kLabNeedRecoverChengFang;
    [Layout] public SceneObject m_kBtnAdd;
    [Layout] public SceneObject m_kBtnMinus;
    [Layout] public SceneObject m_kBtnZhuCheng;
    [Layout] public SceneObject m_kBtnClose;

    // Iron, wood and grain.
    [Layout] public SceneObject[] m_kUsedRes = [];
    [Layout] public UILabel[] m_kZhuChengRes = [];
    [Layout] public SceneObject[] m_kCannotUseTexture = [];
    [Layout] public SceneObject[] m_kSelectedTexture = [];

    private CCCity? m_CityInfo;
    private CSVCupCountryCitys.Item? m_CityItem;

    /// <summary>For each resource the price of a step and what it adds to the wall.</summary>
    private int[] m_ResZc = new int[2 * (int)E_CC_RES_COUNT];

    private int m_ZhuChengStall = 1;
    private eCCResType m_selectResType = E_CC_RES_COUNT;
    private HeldButton[] _held = [];

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private int m_SelectRes => (int)m_selectResType;

    private int Gain => m_selectResType == E_CC_RES_COUNT ? 0 : m_ResZc[(2 * m_SelectRes) + 1];

    private int Missing => (m_CityItem?.nCfMax ?? 0) - (m_CityInfo?.chengfang ?? 0);

    private int Price => Cost(m_SelectRes) * m_ZhuChengStall;

    public void RefreshUI(CCCity city)
    {
        if (CSVCupCountryCitys.Instance().GetItem(city.csvID) is not { arrResZc.Length: 6 } row)
        {
            return;
        }

        (m_CityInfo, m_CityItem, m_ResZc, m_ZhuChengStall) = (city, row, row.arrResZc, 1);
        m_kCityName.text = row.strName;
        m_kLabChengFangRecoverSpeed.text =
            ConstString.LanFormat("UI_CupCountry_Notice109", WarUI.Short(row.nZhuchengRecoverSpeed),
                War.GetCupCountryConf()?.nChengfangPeriod ?? 0);
        m_kLabNeedRecoverChengFang.text = ConstString.LanFormat("UI_CupCountry_Notice110", WarUI.Short(city.chengfangPend));
        m_kChengFang.text =
            ConstString.Pair("UI_CupCountry_ChengFang",
                $"[fedc6f]{WarUI.Short(city.chengfang)}[-]/{WarUI.Short(row.nCfMax)}");
        ShowChoice();
    }

    public void OnBuyByRes0(SceneObject go) => Choose(E_CC_RES_TIE);

    public void OnBuyByRes1(SceneObject go) => Choose(E_CC_RES_MU);

    public void OnBuyByRes2(SceneObject go) => Choose(E_CC_RES_SHI);

    protected override void OnFirstFrame()
    {
        foreach (var (button, choose) in m_kUsedRes.Zip(
            new TouchListener.VoidDelegate[] { OnBuyByRes0, OnBuyByRes1, OnBuyByRes2 }))
        {
            UIEventListener.Get(button).onClick = choose;
        }

        _held = [new HeldButton(m_kBtnAdd, Add), new HeldButton(m_kBtnMinus, Minus)];
        UIEventListener.Get(m_kBtnZhuCheng).onClick = OnBuyRes;
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnCloseUI();
    }

    protected override void OnEveryFrame()
    {
        Array.ForEach(_held, static button => button.Update());
        WarUI.KeepInView(thisPanel);

        // What is paid goes to the city where the player is: he may have marched on, or have been sent away from a lost one.
        if (War.getMyselfInfo()?.city != m_CityInfo?.csvID
            || War.findCityByCityID(m_CityInfo?.csvID ?? 0)?.faction != War.getMyselfFaction())
        {
            OnCloseUI();
        }
    }

    private int Cost(int resource) => m_ResZc.ElementAtOrDefault(2 * resource);

    private void ShowChoice()
    {
        m_kIncreaseChengFang.text = $"{Math.Min(Gain * m_ZhuChengStall, Missing):N0}";
        _refreshNeedRes();
    }

    private void _refreshNeedRes()
    {
        for (var resource = 0; resource < m_kZhuChengRes.Length; resource++)
        {
            var cost = Cost(resource);
            m_kCannotUseTexture[resource].SetActive(cost == 0);
            m_kZhuChengRes[resource].text = cost == 0 ? "" : $"{cost * m_ZhuChengStall:N0}";
        }
    }

    private void Choose(eCCResType resource)
    {
        if (Cost((int)resource) == 0)
        {
            return;
        }

        m_selectResType = resource;
        ShowSelection();
        ShowChoice();
    }

    private void ShowSelection()
    {
        foreach (var (resource, mark) in m_kSelectedTexture.Index())
        {
            mark.SetActive(resource == m_SelectRes);
        }
    }

    private bool HasChosen()
    {
        if (m_selectResType == E_CC_RES_COUNT)
        {
            WarUI.Box("UI_CupCountry_ZhuCheng_ResNotSelect");
        }

        return m_selectResType != E_CC_RES_COUNT;
    }

    private void Add()
    {
        if (HasChosen())
        {
            // Not past the step that fills the wall.
            m_ZhuChengStall += Gain * m_ZhuChengStall < Missing ? 1 : 0;
            ShowChoice();
        }
    }

    private void Minus()
    {
        if (HasChosen())
        {
            m_ZhuChengStall = Math.Max(1, m_ZhuChengStall - 1);
            ShowChoice();
        }
    }

    private void OnBuyRes(SceneObject go)
    {
        if (HasChosen())
        {
            var cost = $"{Price:N0}{ConstString.Lan(_names[m_SelectRes])}";
            WarUI.Ask(StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_ZhuChengCostMessage"), cost), Buy);
        }
    }

    private void Buy()
    {
        if (War.getMyselfInfo() is not { } me || m_selectResType == E_CC_RES_COUNT)
        {
            return;
        }

        if (me.resource.At(m_SelectRes) < Price)
        {
            MessageHelper.Broadcast(MessageName.MN_CC_SHOWPAYFX);
            WarUI.Box(_lacks[m_SelectRes]);
            return;
        }

        zhucheng();
        OnCloseUI();
    }

    private void zhucheng()
    {
        War.ReqFocusEventInfo();
        War.ReqZhuCheng(m_ZhuChengStall, m_SelectRes);
        WarUI.SayOne("Audio/CupCountry/voice/zhucheng/cc_zhucheng0", 3);
        MessageHelper.Broadcast(MessageName.MN_CC_OnDragCloseCityInfo);
    }

    internal void OnCloseUI()
    {
        (m_ZhuChengStall, m_selectResType) = (1, E_CC_RES_COUNT);
        ShowSelection();
        Owner.SetActive(false);
    }
}

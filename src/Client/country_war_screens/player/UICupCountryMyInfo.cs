using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's own panel over the map: merit, troops and resources, and his siege engines.</summary>
public class UICupCountryMyInfo : Component
{
    /// <summary>How far the engines reach into the screen when they are shown.</summary>
    public const float Unfolded = 304;

    private const int Full = 100;
    private const string Fold = "guozhan_myInfoShrink";
    private const string Spin = "guozhan_BtnShrinkSpin";

    private static readonly string[] _alerts = ["UI_CupCountry_Notice30", "UI_CupCountry_Notice31", "UI_CupCountry_Notice32"];

    [Layout] public UILabel m_kMyName;
    [Layout] public SceneObject m_kBtnMyIcon;
    [Layout] public SceneObject m_kMyIconFX;
    [Layout] public UILabel m_kZhanGong;
    [Layout] public UILabel m_kJunJie;
    [Layout] public UILabel m_kBingLi;
    [Layout] public UISprite m_kExpBar;
    [Layout] public UILabel m_kExpBarStr;
    [Layout] public UILabel[] m_kResoure = [];

    // For each engine.
    [Layout] public UILabel[] m_kQiXieName = [];
    [Layout] public SceneObject[] m_kGotLabel = [];
    [Layout] public SceneObject[] m_kRsAll = [];
    [Layout] public SceneObject[] m_kOwnQiXiePic = [];
    [Layout] public SceneObject[] m_kNotOwnQiXiePic = [];
    [Layout] public SceneObject[] m_kOwnLight = [];
    [Layout] public SceneObject[] m_kOwnLight1 = [];

    // Their prices in iron, wood and grain.
    [Layout] public UILabel[] m_kQiXie0NeedRs = [];
    [Layout] public UILabel[] m_kQiXie1NeedRs = [];
    [Layout] public UILabel[] m_kQiXie2NeedRs = [];

    [Layout] public SceneObject m_kFXSelectBox;
    [Layout] public SceneObject m_kBtnQiXie0Select;
    [Layout] public SceneObject m_kBtnQiXie1Select;
    [Layout] public SceneObject m_kBtnQiXie2Select;
    [Layout] public SceneObject m_kBtnCreateQiXie;
    [Layout] public SceneObject m_kBtnPay;
    [Layout] public SceneObject m_kPayFx;
    [Layout] public UICupCountryPayPanel m_kPayPanel;
    [Layout] public SceneObject m_kBtnShrink;
    [Layout] public SceneObject m_kMyInfoPanel;

    public bool isShrink = true;
    public int m_selectCreateQiXieNum = -1;
    public readonly List<int[]> m_createQiXieNeedRes = [];
    public CSVCupCountryQixie.Item? m_qiXieItem;
    private UIPlayerAvatarIcon? m_kHeadIcon;
    private ClipPlayer? m_aniMyInfo;
    private ClipPlayer? m_aniSpinBtnShrink;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private SceneObject[] Slots => [m_kBtnQiXie0Select, m_kBtnQiXie1Select, m_kBtnQiXie2Select];

    public void UpdatePlayerData()
    {
        if (War.getMyselfInfo() is not null)
        {
            refreshBuildQixiePanle();
            RefreshUI();
        }
    }

    public void RefreshUI()
    {
        m_createQiXieNeedRes.Clear();
        m_createQiXieNeedRes.AddRange([new int[3], new int[3], new int[3]]);
        if (War.getMyselfInfo() is not { } me)
        {
            DebugEx.Log("[CupCountry]SelfInfo is null.");
            return;
        }

        m_kMyName.text = me.strName ?? "";
        ShowPortrait();
        m_kZhanGong.text = $"{me.zhangong:N0}";
        m_kJunJie.text = War.getJunjie(me.zhangong);
        var part = War.getExpPercent(me.zhangong, out var gained, out var span);
        m_kExpBarStr.text = part == Full ? "Max" : $"[fedc6f]{gained:N0}[-]/{span:N0}";
        m_kExpBar.Filled = part / (float)Full;
        var most = War.GetMaxBingliByZhanli(me);
        m_kBingLi.text = $"{(me.bingli < most ? "[f68357]" : "[FFFFFF]")}{me.bingli:N0}[-]/{most:N0}";
        var income = War.getGDP();
        foreach (var (kind, label) in m_kResoure.Index())
        {
            var stock = me.resource is { } held ? $"{held.At(kind):N0}/{War.GetResLimit(kind):N0}" : "0";
            label.text = $"{stock}\n[73ff72](+{income[kind]:N0}{ConstString.Lan("PerHour")})[-]";
        }

        foreach (var (engine, prices) in new[] { m_kQiXie0NeedRs, m_kQiXie1NeedRs, m_kQiXie2NeedRs }.Index())
        {
            ShowPrice(engine, prices);
        }
    }

    public void refreshBuildQixiePanle()
    {
        m_selectCreateQiXieNum = -1;
        var owned = War.getMyselfInfo()?.qixies;
        for (var engine = 0; engine < CountryWarRules.Engines; engine++)
        {
            ShowOwned(engine, owned.At(engine) != 0);
        }

        if (owned is not { Count: > 0 })
        {
            DebugEx.Log("[CupCountry]self qixie info is null.");
            return;
        }

        var missing = Enumerable.Range(0, CountryWarRules.Engines).FirstOrDefault(engine => owned.At(engine) == 0, -1);
        m_kFXSelectBox.SetActive(missing >= 0);
        if (missing >= 0)
        {
            Choose(missing);
        }
    }

    public void ShowMyInfoPanel()
    {
        if (isShrink)
        {
            OnClickShrink(m_kBtnShrink);
        }
    }

    public void HideMyInfoPanel()
    {
        if (!isShrink)
        {
            OnClickShrink(m_kBtnShrink);
        }
    }

    public void ShowMyIconFX(bool show) => m_kMyIconFX.SetActive(show);

    public void showPayFx() => m_kPayFx.SetActive(true);

    public void OnClickMyIcon(SceneObject go)
    {
        ShowMyIconFX(false);
        War.cameraMoveToMyCity();
    }

    public void OnClickShrink(SceneObject go)
    {
        Run(m_aniMyInfo, Fold, !isShrink);
        Run(m_aniSpinBtnShrink, Spin, isShrink);
        isShrink = !isShrink;
    }

    public void OnSelectQiXie0(SceneObject go) => Select(0);

    public void OnSelectQiXie1(SceneObject go) => Select(1);

    public void OnSelectQiXie2(SceneObject go) => Select(2);

    public void OnCreateQiXie(SceneObject go)
    {
        if (War.getMyselfInfo() is not { } me)
        {
            return;
        }

        if (WarUI.HasSetOut())
        {
            WarUI.Box("UI_CupCountry_InMoveTeamLimit");
        }
        else if (m_selectCreateQiXieNum == -1)
        {
            WarUI.Box("UI_CupCountry_QiXieAllGot");
        }
        else if ((m_qiXieItem = CSVCupCountryQixie.Instance().GetItem(m_selectCreateQiXieNum)) is not { } engine
            || me.qixies.At(engine.id) != 0)
        {
            WarUI.Box("UI_CupCountry_QiXieExist");
        }
        else if (engine.nCostRes.Index().Any(price => me.resource.At(price.Index) < price.Item))
        {
            MessageHelper.Broadcast(MessageName.MN_CC_SHOWPAYFX);
            WarUI.Box("UI_CupCountry_QiXieResourceNotEnough");
        }
        else if (!WarUI.StopsRefillsFirst())
        {
            var question = ConstString.LanFormat("UI_CupCountry_CreateQiXieAlert", War.GetNeedResourcesString(engine.nCostRes),
                engine.strName);
            WarUI.Ask($"{question}\n{ConstString.Lan(_alerts[engine.id])}", () => War.ReqCreateQiXie(engine.id));
        }
    }

    public void OnPay(SceneObject go)
    {
        if (War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_DEAD)
        {
            return;
        }

        m_kPayFx.SetActive(false);
        if (War.getMyselfInfo() is null)
        {
            return;
        }

        if (WarUI.HasSetOut())
        {
            WarUI.Box("UI_CupCountry_InMoveTeamLimit");
        }
        else if (!WarUI.StopsRefillsFirst())
        {
            m_kPayPanel.ShowPayPanel();
        }
    }

    protected override void OnCreated()
    {
        m_aniMyInfo = m_kMyInfoPanel.Get<ClipPlayer>();
        m_aniSpinBtnShrink = m_kBtnShrink.Get<ClipPlayer>();
        UIEventListener.Get(m_kBtnMyIcon).onClick = OnClickMyIcon;
        UIEventListener.Get(m_kBtnQiXie0Select).onClick = OnSelectQiXie0;
        UIEventListener.Get(m_kBtnQiXie1Select).onClick = OnSelectQiXie1;
        UIEventListener.Get(m_kBtnQiXie2Select).onClick = OnSelectQiXie2;
        UIEventListener.Get(m_kBtnCreateQiXie).onClick = OnCreateQiXie;
        UIEventListener.Get(m_kBtnPay).onClick = OnPay;
        UIEventListener.Get(m_kBtnShrink).onClick = OnClickShrink;
        this.Listen(MessageName.MN_CC_UpdateSelfInfo, UpdatePlayerData);
        this.Listen<bool>(MessageName.MN_CC_SHOWMYICONFX, ShowMyIconFX);
        this.Listen(MessageName.MN_CC_SHOWPAYFX, showPayFx);
        this.Listen(MessageName.MN_CC_SHOWMYINFOPANEL, ShowMyInfoPanel);
    }

    private static void Run(ClipPlayer? player, string clip, bool forwards)
    {
        if (player?[clip] is { } state)
        {
            (state.Speed, state.Time) = forwards ? (1, 0) : (-1, state.Length);
            player.Play(clip);
        }
    }

    private void ShowPortrait()
    {
        m_kHeadIcon = m_kHeadIcon.OrNull() ?? UIManager.Instance().GetPlayerAvatarIcon(m_kBtnMyIcon);
        if (m_kHeadIcon.OrNull() is { } portrait)
        {
            (portrait.Transform.LocalPosition, portrait.Transform.LocalScale) =
                (new Vector3(-4, 0, 0), new Vector3(0.75f, 0.75f, 1));
            portrait.Owner.SetActive(true);
            portrait.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
        }
    }

    private void ShowPrice(int engine, UILabel[] labels)
    {
        if ((m_qiXieItem = CSVCupCountryQixie.Instance().GetItem(engine)) is not { } row)
        {
            return;
        }

        m_createQiXieNeedRes[engine] = row.nCostRes;
        m_kQiXieName[engine].text = row.strName;
        foreach (var (label, price) in labels.Zip(row.nCostRes))
        {
            label.text = $"{price:N0}";
        }
    }

    private void ShowOwned(int engine, bool isOwned)
    {
        m_kOwnQiXiePic[engine].SetActive(isOwned);
        m_kOwnLight[engine].SetActive(isOwned);
        m_kOwnLight1[engine].SetActive(isOwned);
        m_kGotLabel[engine].SetActive(isOwned);
        m_kNotOwnQiXiePic[engine].SetActive(!isOwned);
        m_kRsAll[engine].SetActive(!isOwned);
    }

    private void Select(int engine)
    {
        ShowMyInfoPanel();
        if (War.getMyselfInfo()?.qixies is { Count: > 0 } owned && owned.At(engine) == 0)
        {
            Choose(engine);
        }
    }

    private void Choose(int engine)
    {
        m_selectCreateQiXieNum = engine;
        m_kFXSelectBox.Transform.Position = Slots[engine].Transform.Position;
    }
}

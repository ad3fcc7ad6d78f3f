using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.RuneType;

namespace Client;

/// <summary>What each of the three modes shows of its own.</summary>
public partial class UIRuneLevel
{
    private const string Chosen = "UI/Bg/icon_baizhan_select", Other = "UI/Bg/icon_baizhan_unselect";

    [Layout] public UIPicture m_kHundredBt;
    [Layout] public UIPicture m_kFierceBattleBt;
    [Layout] public UIPicture m_kKyushuBt;
    [Layout] public UIPicture m_kTexTitleWord;
    [Layout] public UIPicture m_kTexTitleWordFierce;
    [Layout] public UIPicture m_kTexTitleKyushu;
    [Layout] public SceneObject m_kMedalObj;
    [Layout] public UT_UIScrollView m_kMedalScroll;
    [Layout] public UIRuneMedalItem m_kMedalItem;

    private float[] medalValues = [];

    private void ShowMode()
    {
        var mode = Road.m_Type;
        RenderUtility.LoadUITextureColored(m_kTexBaseBg, _grounds[(int)mode], true);
        foreach (var (kind, button) in ((RuneType, UIPicture)[])[(Hundred, m_kHundredBt), (FierceBattle, m_kFierceBattleBt),
            (Kyushu, m_kKyushuBt)])
        {
            RenderUtility.LoadUITextureColored(button, kind == mode ? Chosen : Other, true);
        }

        m_kBtnDespose.SetActive(mode == Hundred);
        m_kBtnDirectlyPass.SetActive(mode != FierceBattle);
        m_kBtnRune.SetActive(mode == Hundred);
        m_kBtnWeapon.SetActive(mode == FierceBattle);
        m_kBtShop.SetActive(mode == FierceBattle);
        m_kBtDestiny.SetActive(mode == Kyushu);
        m_kMedalObj.SetActive(mode == FierceBattle);
        m_kDesc.text = ConstString.Lan(
            mode switch { Hundred => "UI_Rune_Level18", FierceBattle => "UI_Rune_Level31", _ => "UI_Rune_Level34" });
        m_kLabDirectlyPassCount.text = mode == FierceBattle ? ""
            : ConstString.LanFormat("UI_Rune_Level27", Road.GetDirectlyPassLeftCount(),
                Road.GetDirectlyPassCountUpperLimitCount());
        BindRunePrompt();
        ShowDecomposeFlag();
        if (mode == FierceBattle)
        {
            m_kMedalScroll.UpdateAllItems();
        }
    }

    private void BindRunePrompt() => UIPromptManager.BindPrompt(
        m_kBtnRune, Road.m_Type == Hundred && SYSRuneSystem.Instance().HasNotice(), true, 30, 30, 0.7f);

    private void FillMedals()
    {
        m_kMedalScroll.mInitPerFrame = int.MaxValue;
        m_kMedalScroll.SetSelectMode(1, null);
        if (m_kFierceItemConfig is not { } settings)
        {
            return;
        }

        medalValues = RuneRoad.Medals(settings);
        var rewards = RuneRoad.MedalRewards(settings);
        List<RuneMedalItem> boxes = [.. medalValues.Select((medal, index) => new RuneMedalItem
        {
            curentIndex = index,
            curentMedal = medal,
            rewardDatas = [.. (rewards.ElementAtOrDefault(index) ?? []).Select(Hub.GetResDataByCSVResourceItem)
                .OfType<ResData>()],
            GetMedalValueByIndex = MedalOf,
        })];
        boxes.Add(new RuneMedalItem { curentIndex = boxes.Count });
        m_kMedalScroll.ShowData(m_kMedalItem.Owner, boxes);
    }

    private float MedalOf(int index)
    {
        if (index >= 0 && index < medalValues.Length)
        {
            return medalValues[index];
        }

        DebugEx.LogError($"获取积分越界----{index}");
        return 0;
    }

    private void Choose(RuneType mode)
    {
        var system = (int)RuneRoad.SystemOf(mode);
        if (mode != Hundred && !Hub.IsOpened(system, false))
        {
            SYSInfoSystem.Toast(Hub.GetSystemOpenDesc(system));
        }
        else if (mode != Road.m_Type)
        {
            Road.m_Type = mode;
            RefreshUI(true);
            GoToCurrent(false);
        }
    }

    private void LoadPictures()
    {
        foreach (var (button, picture) in ((SceneObject, string)[])
        [
            (m_kBtnRank, "UI/Main/KaKaoPaiHang"), (m_kBtnRune, "UI/Main/icon_BingFu_Tex"), (m_kBtnWeapon, "UI/Main/zhanqi"),
            (m_kBtShop, "UI/Main/duihuan"), (m_kBtnFight, "UI/_Word/icon_Fight_Tex"), (m_kBtnRepeat, "UI/_Word/icon_SaoDang_Tex"),
            (m_kBtDestiny, "UI/Main/tianming"),
        ])
        {
            RenderUtility.LoadUITextureColored(button.Transform.FindChild("Icon_Text")?.Owner.Get<UIPicture>(), picture, true);
        }

        RenderUtility.LoadUITextureColored(m_kTexTitleWord, "UI/_Word/icon_baizhanzhilu", true);
        RenderUtility.LoadUITextureColored(m_kTexTitleWordFierce, "UI/_Word/icon_baizhanzhilu_dengcheng", true);
        RenderUtility.LoadUITextureColored(m_kTexTitleKyushu, "UI/_Word/icon_zhengzhanjiuzhou", true);
    }
}

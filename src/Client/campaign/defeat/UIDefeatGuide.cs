using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Advice after a lost battle: a strip of cards, one for each way of getting stronger.</summary>
public class UIDefeatGuide : UIScriptBase
{
    [Layout] public UIPicture m_kNPCBG;
    [Layout] public SceneObject m_kGrid;
    [Layout] public SceneObject m_kItemSeed;
    [Layout] public UIDefeatRes m_kRes;
    [Layout] public SceneObject m_kArrowLeft;
    [Layout] public SceneObject m_kArrowRight;
    [Layout] public SceneObject m_kMainPanel;
    [Layout] public SceneObject m_kStrategyPanel;

    public readonly List<UIDefeatGuideItem> Cards = [];
    public SceneObject? m_kFrontUI;
    public int m_nDefeatShowDirtyflag = -1;

    private const float CardStep = 447;
    private const float Slack = 5;
    private const float SpringStrength = 10;

    private static SYSDefeatGuideSystem Advice => SYSDefeatGuideSystem.Instance();

    private Transform Strip => m_kGrid.Transform.Parent!;

    private float Scrolled => -Strip.LocalPosition.X;

    public void CenterToType(EBattleGuideType eType)
    {
        if (Cards.FindIndex(card => card.m_eGuideType == eType) is >= 0 and var place)
        {
            ScrollTo(place);
        }
    }

    public void SetMainPanel() => ShowPanel(m_kMainPanel);

    public void SetResPanel() => ShowPanel(m_kRes.Owner);

    public void SetStrategyPanel() => ShowPanel(m_kStrategyPanel);

    protected void OnReturn() => UIManager.Instance().CloseDefeatUI(m_nParam1 != 0);

    protected void OnArrow(SceneObject? arrow) =>
        ScrollTo(Math.Clamp((int)MathF.Ceiling((Scrolled / CardStep) - 0.5f) + (arrow == m_kArrowLeft ? -1 : 1), 0,
            Cards.Count - 1));

    protected override void OnFirstFrame()
    {
        m_kRes.Init();
        RenderUtility.LoadUITextureColored(m_kNPCBG, "Character/Npc/npc305", true);
    }

    // The window below shows through this one, so it comes and goes with it.
    protected override void OnSwitchedOn() => m_kFrontUI.OrNull()?.SetActive(true);

    protected override void OnSwitchedOff() => m_kFrontUI.OrNull()?.SetActive(false);

    protected override void OnDestroyed() => m_kFrontUI.OrNull()?.SetActive(true);

    protected override void OnEveryFrame()
    {
        if (m_nDefeatShowDirtyflag != Advice.GetShowDirtyflag())
        {
            m_nDefeatShowDirtyflag = Advice.GetShowDirtyflag();
            Rebuild();
            CenterToType(Advice.GetTopItemType());
        }

        m_kArrowLeft.SetActive(Scrolled >= Slack);
        m_kArrowRight.SetActive(Scrolled <= ((Cards.Count - 1) * CardStep) - Slack);
    }

    private void ShowPanel(SceneObject shown) =>
        Array.ForEach([m_kMainPanel, m_kRes.Owner, m_kStrategyPanel], panel => panel.SetActive(panel == shown));

    private void ScrollTo(int place) => SpringPanel.Start(Strip.Owner, new Vector3(-place * CardStep, 0, 0), SpringStrength);

    private void Rebuild()
    {
        Cards.ForEach(static card => Scenes.Destroy(card.Owner));
        Cards.Clear();
        foreach (var way in Advice.GetDefeatGuideOpenList())
        {
            var card = UITree.Copy(m_kGrid, m_kItemSeed).Get<UIDefeatGuideItem>()!;
            card.Owner.SetActive(true);
            card.Transform.LocalPosition = new Vector3(Cards.Count * CardStep, 0, 0);
            card.SetGuideType(way);
            Cards.Add(card);
        }
    }
}

using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.UIHelp.HelpItem;

namespace Client;

/// <summary>An arm at a glance: how far its soldiers have come, and what that is worth.</summary>
public class UITechOverviewItem : Component
{
    public const int FullProgressCellCount = 21;
    public const float ProgressPos = 7;

    public static readonly string[] TopTexName = ["UI/Tech/Icon_qiang_Tex", "UI/Tech/Icon_gong_Tex", "UI/Tech/Icon_qi_Tex"];

    /// <summary>The first cells of the three bars.</summary>
    public static readonly Vector3[] ProgressCellInitPos =
        [new(2.5f, -0.9138f, 2), new(2.5f, -2.4771f, 2), new(2.5f, -4.0317f, 2)];

    public static readonly EMiliType[] ResTarget = TechSystem.ResTarget;

    private const string Lit = "bar1", Unlit = "bar2";
    private const int BesidePromotion = -66;

    private static readonly (int Width, int Height) _cell = (9, 21);
    private static readonly string[] _abilities = ["Force", "Intelligence", "Bingli"];
    private static readonly UIHelp.HelpItem[] _help = [HI_TechiqueQiang, HI_TechiqueGong, HI_TechiqueQi];

    [Layout] public UIPicture m_kTopTex;
    [Layout] public UIPicture m_kTexArm;
    [Layout] public UILabel m_kName;
    [Layout] public SceneObject[] m_kProgressRoot = [];
    [Layout] public UISprite[] m_kProgressCell = [];
    [Layout] public UILabel[] m_kLabBonus = [];
    [Layout] public UILabel m_kLabRestraint;
    [Layout] public UISprite[] m_kRestraintSpr = [];
    [Layout] public UILabel m_kLabSpAtk;
    [Layout] public UISprite[] m_kSpAtkSpr = [];
    [Layout] public UILabel m_kLabFinish;
    [Layout] public SceneObject m_kSoldierUpgradeBtn;
    [Layout] public SceneObject m_kEnterBtn;
    [Layout] public SceneObject m_kBtnHelp;

    /// <summary>The tech window. Elsewhere a card only shows how far the arm has come.</summary>
    public UITechNew? m_kRoot;

    private readonly List<SceneObject> _cells = [];
    private EMiliType m_eMilitype;
    private EMiliType m_eRestraintTarget;

    public void SetMiliType(EMiliType eType)
    {
        (m_eMilitype, m_eRestraintTarget) = (eType, ResTarget[(int)eType]);
        Owner.Name = $"Arm{(int)eType}";
    }

    public void refreshUI()
    {
        var arm = m_eMilitype;
        RenderUtility.LoadUITextureColoredORDefult(m_kTopTex, TopTexName[(int)arm], "UI/Bg/Transparent", true);
        RenderUtility.LoadUITextureColored(m_kTexArm,
            string.Create(CultureInfo.InvariantCulture, $"UI/Icon/ResProduce/icon_Task_MiliType{(int)arm}_Tex"), true);
        var learned = TechSystem.Learned(arm);
        m_kName.text = $"{TechGains.Name(arm)} {StringHelper.Level(learned?.level ?? 0)}";
        m_kSoldierUpgradeBtn.SetActive(
            m_kRoot != null && TechSystem.GetNextSoldierItem(arm) is not null && learned is not null
                && SoldierTechs.HasAllTechs(learned));
        m_kEnterBtn.Transform.LocalPosition =
            m_kEnterBtn.Transform.LocalPosition with { X = m_kSoldierUpgradeBtn.Active ? BesidePromotion : 0 };

        var (soldiers, steps) = (TechSystem.GetPlayerSoldierUpgradePath(arm), TechSystem.GetPlayerTechUpgradePath(arm));
        var (allSoldiers, allSteps) = (TechSystem.GetFullSoldierUpgradePath(arm), TechSystem.GetFullTechUpgradePath(arm));
        ShowBars((TechGains.Of(soldiers) + TechGains.Of(steps)).All, (TechGains.Of(allSoldiers) + TechGains.Of(allSteps)).All);

        var restraint = TechGains.Restraint(arm, steps);
        m_kLabRestraint.text =
            $"[FFFFFF]{ConstString.LanFormat("ResDecTextFormat", TechGains.Name(m_eRestraintTarget))}[-]{Bonus(restraint)}";
        Light(m_kRestraintSpr, restraint, TechGains.Restraint(arm, allSteps));

        var special = TechGains.SpecialAttack(arm, soldiers, steps);
        m_kLabSpAtk.text = $"[ffffff]{UTF8String.TechFirstDesc[(int)arm]}[-]{Bonus(special)}";
        Light(m_kSpAtkSpr, special, TechGains.SpecialAttack(arm, allSoldiers, allSteps));

        var most = allSoldiers.Count * SoldierTechs.TechsOfARank * SoldierTechs.LevelsOfATech;
        var done = TechGains.FullPercent((double)steps.Count / Math.Max(1, most));
        m_kLabFinish.text =
            $"[FFFFFF]{ConstString.Lan("TechPercent")}[-]{ConstString.LanFormat("FinishDescFormat", TechGains.Text(done))}";
    }

    protected override void OnCreated()
    {
        m_kRoot = Owner.GetAbove<UITechNew>();
        UIEventListener.Get(m_kSoldierUpgradeBtn).onClick = _ => m_kRoot!.OnEnterSoldierUpgrade(m_eMilitype);
        UIEventListener.Get(m_kEnterBtn).onClick = _ => m_kRoot!.OnEnterDetail(m_eMilitype);
        UIEventListener.Get(m_kBtnHelp).onClick =
            _ => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)_help[(int)m_eMilitype], 0, null, null);
    }

    protected override void OnFirstFrame()
    {
        m_kEnterBtn.SetActive(m_kRoot != null);
        this.Watch(() => PlayerData.Changes(DataTypeIndex.DTI_Tech), refreshUI);
    }

    private static string Bonus(double share) => ConstString.LanFormat("BonusTextFormat", TechGains.NearestPercent(share));

    // If an arm can't learn anything of the kind, its marks stay unlit.
    private static void Light(UISprite[] marks, double now, double most)
    {
        var lit = most > 0 ? (int)Math.Round(now / most * marks.Length) : 0;
        foreach (var (i, mark) in marks.Index())
        {
            mark.Sprite = i < lit ? Lit : Unlit;
        }
    }

    private void ShowBars(double[] now, double[] most)
    {
        _cells.ForEach(static cell => Scenes.Destroy(cell));
        _cells.Clear();
        var longest = most.Append(0).Max();
        for (var bar = 0; bar < _abilities.Length; bar++)
        {
            m_kLabBonus[bar].text =
                $"[ffffff]{ConstString.Lan(_abilities[bar])}[-]"
                    + ConstString.LanFormat("BonusTextFormat", TechGains.FullPercent(now[bar]));
            m_kProgressCell[bar].Owner.SetActive(false);
            var cells = longest > 0 ? (int)(now[bar] * FullProgressCellCount / longest) : 0;
            for (var place = 0; place < cells; place++)
            {
                AddCell(bar, place);
            }
        }
    }

    private void AddCell(int bar, int place)
    {
        var cell = UITree.Copy(m_kProgressRoot[bar], m_kProgressCell[bar].Owner);
        cell.Name = "Item";
        cell.SetActive(true);
        cell.Transform.LocalPosition = ProgressCellInitPos[bar] + new Vector3(ProgressPos * place, 0, 0);
        cell.Get<UISprite>()!.SetSize(_cell.Width, _cell.Height);
        _cells.Add(cell);
    }
}

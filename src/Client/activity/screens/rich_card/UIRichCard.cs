using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// Counts up what a secret battle has brought:
/// the enemies, then rank and arena, then luck, for which the player spins a pad.
/// </summary>
public partial class UIRichCard : UIScriptBase
{
    private const float BonusAfter = 2.2f;
    private const float LuckAfter = 1;
    private const float PadSpeed = 3.5f;
    private const float PadStands = 3;
    private const float Thousandths = 1000;

    private static readonly string[] _words =
        ["UI/_Word/Tian_Tex", "UI/_Word/Jiang_Tex", "UI/_Word/Hong_Tex", "UI/_Word/Fu_Tex", "UI/_Word/Grandtotal"];

    [Layout] public SceneObject m_kRoot;
    [Layout] public SceneObject m_kPanelPad;
    [Layout] public SceneObject m_kParticle1;
    [Layout] public SceneObject m_kParticle2;
    [Layout] public ClipPlayer m_kPadIn;
    [Layout] public ClipPlayer m_kPadOut;
    [Layout] public UILabel m_kResultTotal;
    [Layout] public UILabel m_kZhanLevel;
    [Layout] public SceneObject m_kBtnExitUp;
    [Layout] public SceneObject m_kBtnExitDown;
    [Layout] public SceneObject m_kBtnLuckPad;
    [Layout] public SceneObject m_kBtnHidePad;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kGroupObj;
    [Layout] public SceneObject m_kKaHunIcon1;
    [Layout] public SceneObject m_kKaHunIcon2;
    [Layout] public UIPicture?[] m_kTexWords = [];

    /// <summary>The names of the outer pad's clips, by the luck on which they end.</summary>
    public string[] m_kLuckNumTwoClips = ["luck2a", "luck2b", "luck2c"];
    public string[] m_kLuckNumThreeClips = ["luck3"];
    public string[] m_kLuckNumFourClips = ["luck4"];
    public string[] m_kLuckNumTenClips = ["luck10"];

    private readonly List<SpeceGroupItem> m_kCardGroup = [];
    private string m_sPadAnimation = "";
    private int m_nLuckNum = -1;
    private List<int> m_lLuckList = [];
    private int m_nLevel = -1;
    private int m_nZhanRatio;
    private int m_nTopArenaRatio;
    private int sumResult;
    private bool m_bLuckUsed;
    private bool _isLuckApplied;
    private float m_fPadSpinOverTime;
    private int m_nActivityID;
    private UITitle? m_kTitle;
    private bool m_bCloseLock = true;
    private DigitalRolling? m_kResultTotalAction;

    private static UIManager Screens => UIManager.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private bool IsSingle => m_kCardGroup.Count <= 1;

    /// <summary>Not before the server knows that everything has been seen.</summary>
    public void Exit()
    {
        if (!m_bCloseLock)
        {
            MessageDispatcher.Instance().FireBattleActivityFinish();
            MessageHelper.Broadcast(MessageName.MN_BattleActivityFinish);
            Screens.CloseUI(FULLSCREENUI.UI_RichCard);
        }
    }

    public void OnTitleReturn() => Exit();

    public void OnExit() => Exit();

    public void OnSpin()
    {
        if (m_bLuckUsed)
        {
            return;
        }

        m_bLuckUsed = true;
        if (m_sPadAnimation.Length > 0)
        {
            Play(m_kPadOut, m_sPadAnimation);
        }

        Play(m_kPadIn, null);
        m_kParticle1.SetActive(true);
        m_kParticle2.SetActive(true);
        m_kBtnHidePad.SetActive(true);
    }

    /// <summary>Skips what is left of the pad's show.</summary>
    public void OnPadClick()
    {
        if (!m_kPadOut.IsPlaying())
        {
            HidePad();
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => Exit();

    protected override void OnCreated()
    {
        m_nActivityID = SYSActivitySystem.Instance().GetActivityIDByType(EActivityType.EAT_RichCard);
        if (SYSActivitySystem.Instance().GetAcivity(m_nActivityID) is SYSAcivityRichCard activity)
        {
            (m_nLuckNum, m_nLevel, m_lLuckList, m_nZhanRatio) =
                (activity.LuckNum, activity.Level, activity.MultiLuckList, activity.LevelRatio);
            m_nTopArenaRatio = Hub.IsOpened((int)ELimitIndex.LI_TopArena, false) ? activity.TopArenaRatio : 0;
        }

        m_kResultTotalAction = m_kResultTotal.Owner.Get<DigitalRolling>();
        if (m_lLuckList.Count == 0)
        {
            m_lLuckList.Add(m_nLuckNum);
        }

        m_kGroupObj.SetActive(false);
        foreach (var luck in m_lLuckList)
        {
            var group = UITree.Copy(m_kGrid.Owner, m_kGroupObj);
            group.Get<UIClips>()?.Enabled = m_lLuckList.Count == 1;
            group.SetActive(true);
            m_kCardGroup.Add(new SpeceGroupItem(group, m_nLevel, luck, m_nActivityID));
        }

        m_kGrid.Reposition();
        m_sPadAnimation = ChooseClip();
        m_kTitle = Screens.AddTitleToPanel(m_kRoot, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false);
        UIEventListener.Get(m_kBtnLuckPad).onClick = _ => OnSpin();
        UIEventListener.Get(m_kBtnHidePad).onClick = _ => OnPadClick();
        UIEventListener.Get(m_kBtnExitUp).onClick = _ => OnExit();
        UIEventListener.Get(m_kBtnExitDown).onClick = _ => OnExit();
        WhenDestroyed(static () => MessageHelper.Broadcast(MessageName.MN_BattleActivityFinish));
    }

    protected override void OnFirstFrame()
    {
        foreach (var (word, path) in m_kTexWords.Zip(_words))
        {
            RenderUtility.LoadUITextureColored(word, path, true);
        }

        m_kTitle.OrNull()?.SetLockedBuyRes(true);
        m_kTitle.OrNull()?.SetTitleText(CSVActivity.Instance().GetItem(m_nActivityID)?.strDefaultTitle ?? "");
        ShowBattles();
    }

    protected override void OnEveryFrame()
    {
        if (m_kPanelPad.Active && m_bLuckUsed && !m_kPadOut.IsPlaying())
        {
            m_fPadSpinOverTime += FrameTime.Delta;
            if (m_fPadSpinOverTime > PadStands)
            {
                HidePad();
            }
        }
    }

    private static void Play(ClipPlayer player, string? clip)
    {
        player.Play(clip);
        foreach (var state in player.States)
        {
            state.Speed = PadSpeed;
        }
    }

    /// <summary>The last clip of several is never chosen.</summary>
    private string ChooseClip()
    {
        var clips = m_nLuckNum switch
        {
            2 => m_kLuckNumTwoClips,
            3 => m_kLuckNumThreeClips,
            4 => m_kLuckNumFourClips,
            10 => m_kLuckNumTenClips,
            _ => m_kLuckNumTwoClips[..1],
        };
        return clips[Chance.Range(0, Math.Max(1, clips.Length - 1))];
    }

    private void ShowBattles()
    {
        m_bCloseLock = true;
        m_kResultTotal.text = "0";
        m_kZhanLevel.text = m_nTopArenaRatio > 0
            ? ConstString.LanFormat("ActivitySFSAddFormat001", m_nTopArenaRatio / Thousandths,
                SYSTopArenaSystem.Instance().GetTopArenaTitleForRich(m_nTopArenaRatio)) + "\r\n"
            : "";
        m_kZhanLevel.text += UTF8String.ActivitySFSZhanliAdd(Hub.GetZhanliLevel(), m_nZhanRatio / Thousandths);
        m_kKaHunIcon1.SetActive(true);
        Array.ForEach([m_kKaHunIcon2, m_kZhanLevel.Owner, m_kBtnExitUp, m_kBtnExitDown, m_kPanelPad],
            static part => part.SetActive(false));
        sumResult = 0;
        foreach (var group in m_kCardGroup)
        {
            group.SetData(!IsSingle);
            group.ShowAction();
            sumResult += IsSingle ? group.GetResult() : group.GetTotalResult();
        }

        m_kGrid.Transform.LocalPosition += new Vector3(m_kCardGroup[0].GetSpare(), 0, 0);
        Roll(0, sumResult);
        After("UIRichCardShowZhanLevel", BonusAfter, ShowBonus);
    }

    private void ShowBonus()
    {
        m_kZhanLevel.Owner.SetActive(true);
        RollNow(RichCardPay.WithBonuses(sumResult, m_nZhanRatio, m_nTopArenaRatio));
        m_kKaHunIcon1.SetActive(false);
        m_kKaHunIcon2.SetActive(true);
        After("UIRichCardLuck", LuckAfter, () =>
        {
            if (m_nLuckNum < 2 || !IsSingle)
            {
                ShowEnd();
            }
            else
            {
                m_kPanelPad.SetActive(true);
                m_kBtnHidePad.SetActive(false);
            }
        });
    }

    private void HidePad()
    {
        m_kPanelPad.SetActive(false);
        if (_isLuckApplied)
        {
            return;
        }

        _isLuckApplied = true;
        m_kZhanLevel.text += "\r\n" + UTF8String.ActivitySFSTianjiangAdd(m_nLuckNum);
        RollNow(sumResult * m_nLuckNum);
        After("UIRichCardShowFinished", LuckAfter, ShowEnd);
    }

    private void ShowEnd()
    {
        m_kBtnExitUp.SetActive(true);
        m_kBtnExitDown.SetActive(true);
        Wire.Send(Wire.Numbers(m_nActivityID, (int)EActivityRichCardMsgType.RCMT_Reward), ProtocolType.CS_ACTIVITY_EVENT);
        m_bCloseLock = false;
    }

    private void After(string timer, float seconds, Action act) => TimerManager.AddTimer(Owner, timer, seconds, act, true);

    private void RollNow(int total)
    {
        if (m_kResultTotalAction != null)
        {
            m_kResultTotalAction.delay = 0;
        }

        Roll(sumResult, total);
        sumResult = total;
    }

    private void Roll(int from, int to)
    {
        if (m_kResultTotalAction == null)
        {
            m_kResultTotal.text = $"{to:N0}";
            return;
        }

        (m_kResultTotalAction.from, m_kResultTotalAction.to) = (from, to);
        m_kResultTotalAction.PlayAction(null);
    }
}

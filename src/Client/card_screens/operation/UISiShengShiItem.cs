using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// One stone of a general. A tap raises it by a star, and only the first one asks; holding the button goes on raising.
/// </summary>
public class UISiShengShiItem : Component
{
    private const int FramesBetweenSteps = 15;

    [Layout] public UILabel m_kLabStoneDesc;
    [Layout] public UILabel m_kNeedStone;
    [Layout] public UILabel m_kNeedCardSoul;
    [Layout] public SceneObject m_kTexNeedStone;
    [Layout] public SceneObject[] m_kStar;
    [Layout] public SceneObject m_kUpgradeBtn;
    [Layout] public SceneObject m_kTexMax;
    [Layout] public SceneObject m_kUpgradeObj;
    [Layout] public SceneObject m_kVfx;
    [Layout] public SceneObject m_kStone;
    [Layout] public SceneObject m_kCardSoul;

    private UIResIcon? m_kStonePortrait;
    private UIResIcon? m_kCardSoulPortrait;
    private int _guid;
    private int m_nStoneType;

    /// <summary>The level that is shown; the card's may be ahead.</summary>
    private int m_nStoneLevel;
    private bool bShowNotice;
    private bool bAuto;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private int Level => Cards.GetStoneLevel(_guid, m_nStoneType);

    private int Stars => Cards.GetStoneStar(_guid, m_nStoneType);

    private CSVStone.Item? Row => Cards.GetStoneCSV(m_nStoneType, Level);

    private bool IsAtTop => CardStones.Next(Level, Stars) is null;

    public void SetGuid(int nGuid, int nStoneType)
    {
        bAuto &= nGuid == _guid;
        (_guid, m_nStoneType) = (nGuid, nStoneType);
        if (Cards.FindOneCard(nGuid) is null)
        {
            DebugEx.LogError("Error card guid");
            return;
        }

        if (Level != m_nStoneLevel)
        {
            CardLook.Replay(m_kTexNeedStone);
            m_nStoneLevel = Level;
        }

        for (var i = 0; i < m_kStar.Length; i++)
        {
            m_kStar[i].SetActive(i < Stars);
        }

        if (Row is not { } row)
        {
            return;
        }

        m_kStonePortrait = m_kStonePortrait.OrNull() ?? UICost.IconIn(m_kStone, CardStones.Kind(nStoneType));
        m_kCardSoulPortrait = m_kCardSoulPortrait.OrNull() ?? UICost.IconIn(m_kCardSoul, ERewardType.RT_CardSoul);
        m_kNeedStone.text = CardLook.Wanted(StringHelper.Times(row.nUseStone), StonesHeld >= row.nUseStone);
        m_kNeedCardSoul.text = CardLook.Wanted(StringHelper.Times(row.nNeedCardSoul),
            SYSInfoSystem.Instance().GetCardSoul() >= row.nNeedCardSoul);
        m_kTexMax.SetActive(IsAtTop);
        m_kUpgradeObj.SetActive(!IsAtTop);
        m_kUpgradeBtn.SetActive(!IsAtTop);
        m_kVfx.SetActive(!IsAtTop && Stars == CardStones.LastStar);
        m_kLabStoneDesc.text = UTF8String.GetStoneDesc(row.strName, Level, Stars, row.nWuli, row.nZhili, row.nBingli);
    }

    public void ResetNoticeFlag() => bShowNotice = false;

    public void OnUpgradeStone(SceneObject? go)
    {
        if (Row is not { } row || !HasStones(row) || CardStones.Next(Level, Stars) is not var (level, stars) || !HasSouls(row))
        {
            return;
        }

        if (bShowNotice)
        {
            OnConfirmUpgrade();
            return;
        }

        var question = UTF8String.GetStoneUpgradeDesc((ECardStoneType)m_nStoneType, level, stars, row.nUseStone,
            row.nNeedCardSoul);
        UIManager.Instance().ShowConfirmAskUI(question, OnConfirmUpgrade, null);
    }

    public void OnPressGo(SceneObject? go, bool bPress) => bAuto &= bPress;

    public void OnAutoUpgrade(SceneObject? go)
    {
        bAuto = true;
        DoAutoUpgrade();
    }

    public void OnConfirmUpgrade()
    {
        if (!IsAtTop)
        {
            Cards.SendStoneUpgrade(_guid, m_nStoneType);
            bShowNotice = true;
            ScriptMgr.Instance().CallLuaFunction("system_red_point", "point_calculate_by_id", ERedPoint.CardGrowth);
        }
    }

    protected override void OnFirstFrame()
    {
        var listener = UIEventListener.Get(m_kUpgradeBtn);
        (listener.onClick, listener.onPress, listener.onLongPress) = (OnUpgradeStone, OnPressGo, OnAutoUpgrade);
    }

    protected override void OnEveryFrame()
    {
        if (bAuto && FrameTime.FrameCount % FramesBetweenSteps == 0)
        {
            DoAutoUpgrade();
        }
    }

    /// <summary>A hidden button never hears that the finger has left it.</summary>
    protected override void OnSwitchedOff() => bAuto = false;

    private int StonesHeld => Cards.GetStoneCount(m_nStoneType);

    private static bool HasSouls(CSVStone.Item row) =>
        UICost.Suffices(new Reward(ERewardType.RT_CardSoul, 0, row.nNeedCardSoul), ConstString.Lan("CardSoulNotEnough"));

    private bool HasStones(CSVStone.Item row) => UICost.CanPay(new Reward(CardStones.Kind(m_nStoneType), 0, row.nUseStone));

    private void DoAutoUpgrade()
    {
        bAuto = Row is { } row && HasStones(row) && !IsAtTop && (Level != m_nStoneLevel || HasSouls(row));
        if (bAuto && Level == m_nStoneLevel)
        {
            OnConfirmUpgrade();
        }
    }
}

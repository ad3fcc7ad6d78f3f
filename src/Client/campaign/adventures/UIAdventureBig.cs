using Engine;
using Shared;
using Widgets;
using static Client.BigAdventureState;

namespace Client;

public enum BigAdventureState
{
    BAS_PROLOGUE = 0,
    BAS_MESSAGE = 1,
    BAS_LANTERN = 2,
    BAS_RESULT = 3,
    BAS_END = 4,
}

/// <summary>A prize-giving: for each prize the lantern turns, and stops on the player or on somebody else.</summary>
public class UIAdventureBig : AdventurePanel
{
    [Layout] public UILabel m_kTopText;
    [Layout] public UILabel m_kBottomText;
    [Layout] public SceneObject m_kLanternRoot;

    public BigAdventureState m_eCurState;
    public int m_nCurIndex;

    private const int Names = 5;
    private const float NameTime = 0.1f;

    private UILantern Lantern => m_kLanternRoot.GetBelow<UILantern>(true)!;

    private CSVAdventureBig.Item Row => CSVAdventureBig.Instance().GetItem(m_kRoot.Row.nSizeID)!;

    private AdventureResult Result => (AdventureResult)m_kRoot.Codes[m_nCurIndex];

    private string Prize => SYSAdventureSystem.GetRewardName(m_kRoot.Row.id, m_nCurIndex + 1);

    public override void Run()
    {
        (m_eCurState, m_nCurIndex) = (BAS_PROLOGUE, 0);
        (m_kTopText.text, m_kBottomText.text) = (m_kRoot.Row.strTitle, Row.strPrologue);
        Owner.SetActive(true);
        m_kLanternRoot.SetActive(false);
    }

    public override void OnClick()
    {
        if (m_eCurState == BAS_END)
        {
            Exit();
            return;
        }

        (m_eCurState, m_kBottomText.text) = m_eCurState switch
        {
            BAS_PROLOGUE => Announce(0),
            BAS_MESSAGE => (BAS_LANTERN, Turn()),
            BAS_LANTERN => (BAS_RESULT, Stop()),
            _ => Announce(m_nCurIndex + 1),
        };
    }

    private (BigAdventureState, string) Announce(int step)
    {
        m_nCurIndex = step;
        m_kLanternRoot.SetActive(false);
        return step < m_kRoot.Codes.Count
            ? (BAS_MESSAGE, SYSAdventureSystem.GetMsgText(m_kRoot.Row.id, step + 1))
            : (BAS_END, Row.strEnd);
    }

    private string Turn()
    {
        var ids = CSVAdventureBigConfig.Instance().GetItem(0);
        var isNominated = Result != AdventureResult.AR_NOT_NOM;
        m_kLanternRoot.SetActive(true);
        Lantern.Run(isNominated, isNominated && Result != AdventureResult.AR_NOM_NOT_REWARD, Names, ids?.nBeginID ?? 0,
            ids?.nEndID ?? 0, NameTime, Prize);
        return SYSAdventureSystem.GetRewardDesc(m_kRoot.Row.id, m_nCurIndex + 1);
    }

    private string Stop()
    {
        Lantern.Stop();
        return Result switch
        {
            AdventureResult.AR_REWARD or AdventureResult.AR_NOT_NOM =>
                ConstString.Lan("Congratulations") + Lantern.GetCurName() + ConstString.Lan("Got") + Prize,
            AdventureResult.AR_NOM_NOT_REWARD => ConstString.Lan("Regret"),
            _ => m_kBottomText.text,
        };
    }
}

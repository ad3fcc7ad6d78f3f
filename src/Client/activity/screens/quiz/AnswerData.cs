using velmorprotocol;

namespace Client;

/// <summary>What the server last said of a quiz.</summary>
public class AnswerData
{
    public int m_nLeftAnswerCount;

    /// <summary>Attempts that can still be bought.</summary>
    public int m_nBuyAnswerCount;
    public int m_nAnswerCount;
    public int m_nCorrectAnswerCount;
    public int m_nCurrentQuesID;
    public int m_nActivityID;

    /// <summary>What it answers: 1 a question, 2 a purchase, 3 an answer.</summary>
    public int m_eSubType;

    public static AnswerData? Of(int activity) =>
        PlayerData.Instance().m_kDataAnswer.GetValueOrDefault(activity)
            is { intparam: [var id, var left, var purchases, var asked, var right, _, var question, ..] } reply
            ? new AnswerData
            {
                m_nLeftAnswerCount = left,
                m_nBuyAnswerCount = purchases,
                m_nAnswerCount = asked,
                m_nCorrectAnswerCount = right,
                m_nCurrentQuesID = question,
                m_nActivityID = id,
                m_eSubType = reply.eventtype,
            }
            : null;
}

using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A general to choose in the challenge window.</summary>
public class UIChallengeBaseItem : Component
{
    [Layout] public UILabel m_kCardName;

    /// <summary>0 for one who is still a secret.</summary>
    public int m_kCardID;

    private UIPortraitById? kChallengeCard;

    public void SetCardID(int id)
    {
        m_kCardID = id;
        if (kChallengeCard == null)
        {
            kChallengeCard = UICardFactory.GetUIPortraitById();
            UIManager.Instance().AddChild(Owner, kChallengeCard.OrNull()?.Owner);
        }

        if (id != 0)
        {
            var card = new Card(id, 1, 0, 0, 0, 0);
            kChallengeCard.OrNull()?.SetCard(card);
            m_kCardName.text = $"[EE5F00]{card.CsvName()}[-]";
        }
        else
        {
            var quality = SYSCardSystem.Instance().GetDiamondCard().Count > 0 ? ECardQuality.CQ_Diamond : ECardQuality.CQ_Gold;
            kChallengeCard.OrNull()?.SetDefaultCard((int)quality);
            m_kCardName.text = ConstString.Lan("UI_Challenge_SecretCard");
        }

        Owner.SetActive(true);
    }

    protected void Choose()
    {
        if (m_kCardID == 0)
        {
            SYSInfoSystem.ToastKey("UI_Challenge_NotOpen");
            return;
        }

        SYSChallengeSystem.Instance().SetCurCardId(m_kCardID);
        Owner.SendUp(nameof(UIChallenge.ShowLevelPanel), m_kCardID);
    }
}

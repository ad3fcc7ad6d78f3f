/*
 * Fills a board of pieces with sample texts and data, once, in its first frame. OnFirstFrame
 * writes the captions, both terms, a server row and a friend's row, then calls FillPieces for the
 * card item. Last it loads an overlay and puts it under m_kWaiting; if that can't be loaded, the
 * rest of the board stands without it.
 */
using Engine;
using Shared;
using TVG;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>
/// Pieces for editions and screens whose layouts carry them:
/// agreements, plainer rows and what turns while the start screen waits.
/// </summary>
public class UIGalleryEditions : UIGalleryBoard
{
    [Layout] public UIInGameAgreement m_kTerms;
    [Layout] public UILabel[] m_kCaptions = [];
    [Layout] public UIServerListItem m_kConnection;
    [Layout] public UIKakaoRankingGame m_kFriend;
    [Layout] public SceneObject m_kWaiting;
    [Layout] public UIPlayerResCardItem m_kPieces;

    protected override void OnFirstFrame()
    {
        string[] captions =
        [
            Say("Terms", "服务条款"), Say("Privacy", "隐私政策"), Say("Terms", "服务条款"), Say("Privacy", "隐私政策"), Say("Quit", "退出游戏"),
        ];
        // Labels and captions are paired by position, so the order of the labels in the layout
        // decides which text each one gets. Zip stops at the shorter of the two.
        foreach (var (label, caption) in m_kCaptions.Zip(captions))
        {
            label.text = caption;
        }

        m_kTerms.m_kLabLeft.Get<UILabel>()!.text = Say("The ferry leaves when it is full. Whoever boards it agrees to row.",
            "渡船满员即发，登船者皆须摇桨。");
        m_kTerms.m_kLabRight.Get<UILabel>()!.text = Say("The ferryman knows your name and tells it to nobody.", "船夫知你姓名，绝不外传。");

        // With no server in the list this is a default pair whose key and value are null, and the
        // row gets empty texts.
        var server = SYSServerSystem.Instance().GetServerName().FirstOrDefault();
        m_kConnection.SetServerInfo(Say("Heng", "衡"), server.Key ?? "", server.Value ?? "", 1);
        m_kConnection.SetCharInfo("");
        m_kFriend.Fill("", "Ferry_07", Say("Ji An", "纪安"), 8240);
        FillPieces();

        if (ResourceMgr.SyncLoadResource("Prefab/UI_Loading_Funny", true, false) is { } overlay)
        {
            UIManager.Instance().AddChild(m_kWaiting, overlay);
            var funny = overlay.Get<UILoadingFunny>()!;
            // The overlay's click area is joined to its own handler here, after the overlay has
            // been added.
            UIEventListener.Get(funny.m_kClickArea).onPress = funny.OnPressBG;
        }
    }

    private void FillPieces()
    {
        // Takes the first card whose nMaterialID isn't 0. If there is none, the item keeps the
        // data it had.
        if (CSVCard.Instance().m_kItems.Values.FirstOrDefault(static row => row.nMaterialID != 0) is { } card)
        {
            m_kPieces.Data = new UIPlayerResCardItem.ResourceItemData(ERewardType.RT_Card, card.nMaterialID);
        }

        foreach (var (place, label) in m_kPieces.m_kLabChallenge.Index())
        {
            label.text = $"{place + 1}";
        }
    }
}

/*
 * One friend's row with a send button. Fill sets the friend once, while OnEveryFrame takes the
 * button's state from SYSFriendSystemKK, which the rows share, so they lock and count down
 * together.
 */
using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>A friend to whom something can be shown, when no other message is on its way.</summary>
public class UIKakaoFlauntItem : Component
{
    [Layout] public CP_ButtonControl m_kButton;
    [Layout] public UILabel m_kZhanli;
    [Layout] public UILabel m_kName;
    [Layout] public GetWebImage m_kHead;

    private string m_kAcccount = "";

    public void Fill(string account, string headurl, string name, int zhanli)
    {
        m_kAcccount = account;
        // An empty address leaves the picture as the layout has it.
        if (headurl.Length > 0)
        {
            m_kHead.url = headurl;
        }

        m_kName.text = name;
        m_kZhanli.text = StringHelper.NumberSpilt(zhanli);
    }

    public string GetAccount() => m_kAcccount;

    protected override void OnEveryFrame()
    {
        var friends = SYSFriendSystemKK.Instance();
        var isFree = friends is { m_nFlauntTime: 0, m_bFlauntSending: false };
        if (m_kButton.isEnabled != isFree)
        {
            m_kButton.isEnabled = isFree;
        }

        // A free button shows its usual caption. With m_nFlauntTime set it shows the seconds until
        // then, so 1000 at time 970 gives "30s", and never less than "0s". While a message is only
        // being sent, the old caption stays.
        if (isFree || friends.m_nFlauntTime != 0)
        {
            m_kButton.m_kLabel!.text = isFree
                ? ConstString.Lan("UI_KAKAOFLAUNT_BUTTON")
                : string.Create(CultureInfo.InvariantCulture,
                    $"{Math.Max(0, friends.m_nFlauntTime - CSVUtility.GetTimeStamp())}s");
        }
    }
}

using Engine;
using Widgets;

namespace Client;

/// <summary>A friend with both his names, for layouts that want no buttons.</summary>
public class UIKakaoRankingGame : Component
{
    [Layout] public UIPicture m_kHead;
    [Layout] public UILabel m_kSdkName;
    [Layout] public UILabel m_kGameName;
    [Layout] public UILabel m_kZhanli;

    public void Fill(string headPath, string sdkname, string gamename, int nzhanli)
    {
        m_kSdkName.text = sdkname;
        m_kGameName.text = gamename;
        m_kZhanli.text = StringHelper.NumberSpilt(nzhanli);
    }
}

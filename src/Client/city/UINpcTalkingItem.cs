using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>One speech bubble. It follows its speaker and leaves after ten seconds.</summary>
public class UINpcTalkingItem : Component
{
    [Layout] public UILabel m_kLabContent;
    [Layout] public UISprite m_kSpriteBg;
    public string mTimerStr = "";
    public float mScale;
    public bool init;

    private const float Over = 2.5f;
    private const float Stays = 10;
    private const float SmallestAt = 30;
    private const int Widest = 200;

    private UINpcTalkControl.NpcTalkData mData;

    public UINpcTalkControl.NpcTalkData GetData => mData;

    public void SetData(UINpcTalkControl.NpcTalkData kData)
    {
        mData = kData;
        Owner.SetActive(true);
        Transform.LocalScale = default;
        if (init)
        {
            ShowData();
        }
    }

    public void ShowData()
    {
        m_kLabContent.text = mData.talkInfo;
        Vector2 size = m_kLabContent.TextSize;
        m_kSpriteBg.width = Math.Min((int)size.X + 40, Widest);
        m_kSpriteBg.height = (int)size.Y + 50;
        mTimerStr = $"npctalking{mData.id}";
        TimerManager.AddTimer(Owner, mTimerStr, Stays, RemoveTalk, true);
    }

    public void RemoveTalk()
    {
        UINpcTalkingBar.Instance.OrNull()?.RemoveItem(this);
        TimerManager.RemoveTimer(mTimerStr);
    }

    protected override void OnFirstFrame()
    {
        init = true;
        if (!string.IsNullOrEmpty(mData.talkInfo))
        {
            ShowData();
        }
    }

    protected override void OnEveryFrame()
    {
        if (Camera.Main.OrNull() is not { } camera)
        {
            Transform.LocalScale = default;
            return;
        }

        if (Transform.LocalScale == default)
        {
            Transform.LocalScale = Vector3.One;
        }

        if (mData.npcTrans.OrNull() is not { } speaker
            || camera.WorldToScreen(speaker.Position + new Vector3(0, Over, 0)) is not { Z: > 0 } place)
        {
            return;
        }

        mScale = UIPlayerNameBarItem.ScreenScale();
        Transform.LocalPosition = UIPlayerNameBarItem.PlaceOf(place, mScale, Transform.LocalPosition.Z);
        bool isShown = UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_MAIN, true);
        Transform.LocalScale = isShown ? new Vector3(float.Lerp(1, 0.5f, Math.Clamp(place.Z / SmallestAt, 0, 1))) : default;
    }

    protected override void OnDestroyed() => TimerManager.RemoveTimer(mTimerStr);
}

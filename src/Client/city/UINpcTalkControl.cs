using Engine;

namespace Client;

/// <summary>Lets somebody in the city speak when the player comes near.</summary>
public class UINpcTalkControl : Component
{
    public struct NpcTalkData(int id, bool hide, string talkInfo, float duration)
    {
        public int id = id;
        public bool hide = hide;
        public string talkInfo = talkInfo;
        public float duration = duration;
        public Transform? npcTrans;

        public void SetData(int nId, bool bHide, string strTalk, float fDuration) =>
            (id, hide, talkInfo, duration) = (nId, bHide, strTalk, fDuration);

        public void SetNpcTransform(Transform? kTrans) => npcTrans = kTrans;
    }

    public NpcTalkData mData;

    private const float Hearing = 5;

    public void SetData(NpcTalkData kData)
    {
        mData = kData;
        mData.SetNpcTransform(Transform);
        Owner.SetActive(!kData.hide);
    }

    protected override void OnEveryFrame()
    {
        if (!mData.hide && CityHelper.GetDistanceFormCityPlayer(Transform.Position) is > 0 and <= Hearing
            && UINpcTalkingBar.Instance.OrNull()?.HasTalking(mData.id) != true)
        {
            MessageHelper.Broadcast(MessageName.MN_NpcTalking, mData);
        }
    }
}

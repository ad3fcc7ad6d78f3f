using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.UIRedPacketResourceModel;

namespace Client;

/// <summary>A falling red packet, and what it shows when it is caught.</summary>
public class UIRedPacketRainGameItemView : Component
{
    [Layout] public SceneObject awardRoot;
    [Layout] public SceneObject codeRoot;
    [Layout] public UILabel labCode;
    [Layout] public UIPicture texRes;
    [Layout] public UILabel labCount;
    [Layout] public TweenScale tweenSc;

    public Action<UIRedPacketRainGameItemView>? clickFunc;
    public Action<UIRedPacketRainGameItemView>? finishFunc;

    private Vector3 startPos;
    private float mSpeed;
    private bool clicked;

    public float speed => mSpeed;

    public void Launch(Vector3 from, float fallingSpeed)
    {
        (startPos, mSpeed) = (from, fallingSpeed);
        Transform.LocalPosition = startPos;
        Owner.SetActive(true);
        tweenSc.Enabled = false;
        tweenSc.Transform.LocalScale = Vector3.One;
    }

    /// <summary>Closed and out of sight.</summary>
    public void ResetView()
    {
        clicked = false;
        awardRoot.SetActive(false);
        codeRoot.SetActive(false);
        Owner.SetActive(false);
    }

    public void OnClick()
    {
        if (!clicked)
        {
            clicked = true;
            clickFunc?.Invoke(this);
        }
    }

    public void ShowAward(UIRedPacketResourceModel award)
    {
        awardRoot.SetActive(award.nType == RESTYPE.Normal);
        codeRoot.SetActive(award.nType == RESTYPE.Code);
        if (award.nType == RESTYPE.Code)
        {
            labCode.text = award.resStr;
        }
        else if (award.resStr.Split('|') is [var kind, var thing, var count, ..])
        {
            var icon = SYSInfoSystem.Instance().GetResourceTextureName((ERewardType)CellNumbers.Read(kind),
                CellNumbers.Read(thing), -1, 0);
            RenderUtility.LoadUITextureColored(texRes, icon, true);
            labCount.text = StringHelper.Times(CellNumbers.Read(count));
        }

        tweenSc.Enabled = true;
        tweenSc.Replay();
    }

    protected override void OnCreated() => tweenSc.finished.Add(() =>
    {
        tweenSc.Enabled = false;
        finishFunc?.Invoke(this);
    });
}

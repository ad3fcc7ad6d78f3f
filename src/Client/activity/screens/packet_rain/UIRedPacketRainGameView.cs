using System.Collections;
using System.Numerics;
using Engine;
using Widgets;
using static Client.UIRedPacketResourceModel;

namespace Client;

/// <summary>Red packets fall, and each that is caught opens to the next of the awards, which were drawn before.</summary>
public class UIRedPacketRainGameView : UIScriptBase
{
    [Layout] public SceneObject closeBtn;
    [Layout] public UIRedPacketRainGameItemView item;
    [Layout] public SceneObject root;
    [Layout] public List<SceneObject> stageList = [];
    [Layout] public UILabel labLeft;
    [Layout] public float minSpeed;
    [Layout] public float maxSpeed;

    /// <summary>Seconds between two packets.</summary>
    [Layout] public float waitPackedTime = 2;
    [Layout] public float startShowTime = 1;

    /// <summary>Seconds until the player is given what is left.</summary>
    [Layout] public float keepTime = 30;
    [Layout] public float endShowTime = 1;
    [Layout] public float areaXLimit = 100;

    private readonly Queue<UIRedPacketRainGameItemView> readyPacketQuene = [];

    /// <summary>The oldest first.</summary>
    private readonly List<UIRedPacketRainGameItemView> dropPacketList = [];
    private readonly List<UIRedPacketResourceModel> packetdAwardList = [];
    private readonly List<ResData> resList = [];
    private WaitSeconds? waitStartTime;
    private string resStr = "";
    private string luckyCode = "";
    private float startY;
    private float endY;
    private float waitTime;
    private int getPacketIndex;
    private float randomMax;
    private UIRedPacketRainGameItemView? itemView;
    private Action<UIRedPacketRainGameItemView>? act;
    private Action<UIRedPacketRainGameItemView>? finishAct;
    private STAGE mStage;
    private float endTime;

    public enum STAGE
    {
        START = 0,
        PLAYING = 1,
        END = 2,
    }

    protected override void OnCreated()
    {
        waitStartTime = new WaitSeconds(startShowTime);
        stageList.ForEach(static stage => stage.SetActive(false));
        item.Owner.SetActive(false);
        startY = (item.Owner.Get<UIWidget>()?.height ?? 0) + ((int)UIScreenRoot.ScreenHeight / 2);
        endY = -startY;
        randomMax = ((int)UIScreenRoot.ScreenWidth / 2) - areaXLimit;
        (act, finishAct) = (Reveal, Recycle);
        UIEventListener.Get(closeBtn).onClick = _ => Close();
        closeBtn.SetActive(false);
        WhenDestroyed(static () =>
            ScriptMgr.Instance().CallLuaFunction("system_red_packet_rain", "on_close_red_packet_rain_play_panel"));
    }

    protected override void OnFirstFrame()
    {
        ReadAwards();
        RunRoutine(Game());
    }

    /// <summary>Another window has covered the game, and its routine ended with that.</summary>
    protected override void OnSwitchedOn()
    {
        if (packetdAwardList.Count > 0)
        {
            RunRoutine(Game());
        }
    }

    protected override void OnEveryFrame()
    {
        if (mStage == STAGE.PLAYING)
        {
            Launch();
            Move();
        }

        if (mStage != STAGE.END)
        {
            endTime += FrameTime.Delta;
            if (endTime >= keepTime + startShowTime)
            {
                HandOut();
            }
        }
    }

    private void ReadAwards()
    {
        resStr = m_strParam1 ?? "";
        var fields = resStr.Split('&');
        luckyCode = fields[0];
        foreach (var reward in fields.Skip(1).Where(static field => field.Length > 0))
        {
            resList.Add(SYSInfoSystem.Instance().FillResData(reward));
            packetdAwardList.Add(new UIRedPacketResourceModel(reward, RESTYPE.Normal));
        }

        packetdAwardList.Add(new UIRedPacketResourceModel(luckyCode, RESTYPE.Code));
        ShowLeft();
    }

    private void ShowLeft() =>
        labLeft.text = ConstString.LanFormat("UI_Red_Packet_Rain_Left_Count", packetdAwardList.Count - getPacketIndex);

    private IEnumerator Game()
    {
        if (mStage == STAGE.START)
        {
            stageList[0].SetActive(true);
            yield return waitStartTime;
            mStage = STAGE.PLAYING;
            stageList.ElementAtOrDefault((int)mStage)?.SetActive(true);
            if (stageList.Count > (int)mStage + 1)
            {
                stageList[0].SetActive(false);
            }
        }

        while (mStage == STAGE.PLAYING)
        {
            yield return null;
        }

        yield return new WaitSeconds(endShowTime);
        Close();
        SYSInfoSystem.Instance().ShowRewardBoxInfo(resList, ConstString.Lan("UI_Red_Packet_Award"), false, false);
    }

    private void Launch()
    {
        waitTime += FrameTime.Delta;
        if (waitTime < waitPackedTime)
        {
            return;
        }

        waitTime = 0;
        if (!readyPacketQuene.TryDequeue(out itemView))
        {
            itemView = UITree.Copy(root, item.Owner).Get<UIRedPacketRainGameItemView>()!;
            (itemView.clickFunc, itemView.finishFunc) = (act, finishAct);
        }

        var (x, fall) = (Chance.Range(-1f, 1f), Chance.Value);
        itemView.Launch(new Vector3(x * randomMax, startY, 0), minSpeed + (fall * (maxSpeed - minSpeed)));
        dropPacketList.Add(itemView);
    }

    private void Move()
    {
        for (var place = dropPacketList.Count - 1; place >= 0; place--)
        {
            var packet = dropPacketList[place];
            if (packet.Transform.LocalPosition.Y <= endY + 1)
            {
                Recycle(packet);
            }
            else
            {
                packet.Transform.LocalPosition -= new Vector3(0, packet.speed * FrameTime.Delta, 0);
            }
        }
    }

    private void Reveal(UIRedPacketRainGameItemView packet)
    {
        if (getPacketIndex < packetdAwardList.Count)
        {
            packet.ShowAward(packetdAwardList[getPacketIndex++]);
            dropPacketList.Remove(packet);
            ShowLeft();
        }

        if (getPacketIndex >= packetdAwardList.Count)
        {
            mStage = STAGE.END;
        }
    }

    private void Recycle(UIRedPacketRainGameItemView packet)
    {
        packet.ResetView();
        dropPacketList.Remove(packet);
        readyPacketQuene.Enqueue(packet);
    }

    /// <summary>The time is up: the packets on the screen open by themselves, and so do those still to come.</summary>
    private void HandOut() =>
        dropPacketList.Take(packetdAwardList.Count - getPacketIndex).ToList().ForEach(static packet => packet.OnClick());

    private static void Close() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Red_Packet_Rain_Play_Panel, false);
}

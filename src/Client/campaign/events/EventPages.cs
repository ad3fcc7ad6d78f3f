using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A page of the event that a dispatched general has met: a picture, and a text that is typed out.</summary>
public abstract class EventPage : Component
{
    /// <summary>Letters a second.</summary>
    public const int m_nSpeed = 80;

    [Layout] public UILabel m_kLabDes;
    [Layout] public SceneObject m_kTitle;
    [Layout] public UILabel m_kLabTitle;

    public CSVEventShow.Item? m_kItem;
    public List<string> m_stParams = [];
    public string strContent = "";
    public bool bShow;

    private const float RevealAfter = 0.5f;
    private const string NoChoice = "null";

    /// <summary>Letters typed so far; null once the player has seen the whole text and clicked.</summary>
    private float? _typed;

    private UIEvent Window => Owner.GetAbove<UIEvent>()!;

    public void SetData(int nEventShowId, List<string>? param)
    {
        if ((m_kItem = CSVEventShow.Instance().GetItem(nEventShowId)) is { } row)
        {
            (m_stParams, bShow) = (param ?? m_stParams, true);
            m_kLabDes.Owner.SetActive(false);
            Prepare(row);
        }
    }

    public void OnClick()
    {
        if (m_kItem is not { } row || Owner.Get<ClipPlayer>()?.IsPlaying() == true || !m_kLabDes.Owner.Active
            || m_kLabDes.text == "")
        {
            return;
        }

        if (_typed is not null)
        {
            (_typed, m_kLabDes.text) = (null, strContent);
        }
        else if (row.nShowIDs != 0)
        {
            m_kLabDes.Owner.SetActive(false);
            Window.StartEventShow(row.nShowIDs);
        }
        else if (row.strOption1 != NoChoice)
        {
            Window.Owner.GetBelow<UIAdventureEventChoose>(true)!.SetData(Window.GetDispatchGuid(), row.id);
            m_kLabDes.Owner.SetActive(false);
        }
        else
        {
            Complete();
        }
    }

    protected abstract void Prepare(CSVEventShow.Item row);

    protected virtual void Reveal()
    {
        var text = m_kItem?.strDesc ?? "";
        strContent = m_stParams is [var first, var second, ..]
            ? string.Format(CultureInfo.CurrentCulture, text, first, second)
            : text;
        (_typed, m_kLabDes.text, m_kLabTitle.text) = (0, "", Window.GetEventName());
        m_kLabDes.Owner.SetActive(true);
        m_kTitle.SetActive(true);
    }

    protected override void OnEveryFrame()
    {
        if (bShow)
        {
            bShow = false;
            CallLater(nameof(Reveal), RevealAfter);
        }

        if (_typed < strContent.Length)
        {
            _typed = Math.Min(strContent.Length, _typed.Value + (m_nSpeed * FrameTime.Delta));
            m_kLabDes.text = strContent[..(int)_typed];
        }
    }

    protected override void OnSwitchedOff() => m_kLabTitle.text = "";

    private void Complete()
    {
        SysAdventureEvent.Instance().OnReqCompleteDispatchEvent(Window.GetDispatchGuid(), 0);
        if (Window.GetBigEventFlag())
        {
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_DispatchBigEvent);
        }
    }
}

/// <summary>Somebody speaks.</summary>
public class UIAdventureDia : EventPage
{
    [Layout] public UIPicture m_kHead;

    protected override void Prepare(CSVEventShow.Item row) => RenderUtility.LoadUITextureColored(m_kHead, row.strNpcName, true);
}

public class UIAdventurePic : EventPage
{
    [Layout] public UIPicture m_kHead;

    protected override void Prepare(CSVEventShow.Item row) =>
        RenderUtility.LoadUITextureColoredORDefult(m_kHead, row.strPicName, "UI/Bg/Transparent", true);
}

/// <summary>A letter, with the head of the general who wrote it.</summary>
public class UIAdventureMail : EventPage
{
    public readonly Vector3 vOtherPos = new(165, 65, 0);
    public UIPortraitById? m_kHead;

    private const int LongestId = 5;

    protected override void Prepare(CSVEventShow.Item row)
    {
        m_kHead = m_kHead.OrNull() ?? UICardFactory.PortraitIn(Owner);
        m_kHead.Transform.LocalPosition = vOtherPos;
        m_kHead.Owner.SetActive(false);
    }

    protected override void Reveal()
    {
        if (m_kItem?.strNpcName is { Length: <= LongestId } name
            && int.TryParse(name, CultureInfo.InvariantCulture, out var card) && card != 0)
        {
            m_kHead!.Owner.SetActive(true);
            m_kHead.SetId(card, 0, null, 0);
        }

        base.Reveal();
    }
}

using Engine;
using Widgets;

namespace Client;

/// <summary>Lets a card be ticked. All cards share one choice.</summary>
public class UIDispatchSelectItemCard : Component
{
    private static readonly List<int> kSelectedList = [];

    private UICard? _view;

    private int Guid => Owner.Get<UIPlayerCard>()?.GetGuid() ?? SYSCardSystem.INVALID_GUID;

    public static int GetSelectedCount() => kSelectedList.Count;

    public static List<int> GetSelectedList() => [.. kSelectedList];

    public static void ClearSelected() => kSelectedList.Clear();

    public void updateCheckState()
    {
        if (_view != null && SYSCardSystem.Instance().FindOneCard(Guid) is not null)
        {
            _view.m_kCheckSpr.Sprite = kSelectedList.Contains(Guid) ? UICard.strChecked : UICard.strUncheck;
        }
    }

    protected override void OnCreated()
    {
        _view = Owner.Get<UICard>();
        _view.OrNull()?.m_kCheckBox.SetActive(true);
        UIEventListener.Get(Owner).onClick += _ => OnCardClick();
        Owner.GetOrAdd<SingleClick>();
    }

    private void OnCardClick()
    {
        if (!kSelectedList.Remove(Guid) && kSelectedList.Count < UIDispatchSelectCard.FreePlaces)
        {
            kSelectedList.Add(Guid);
            CardLook.Play("Audio/UIAudio/CardSelect");
        }

        updateCheckState();
    }
}

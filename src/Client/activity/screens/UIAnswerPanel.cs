using Engine;

namespace Client;

/// <summary>The quiz of an event.</summary>
public class UIAnswerPanel : Component
{
    public void SetData(int nActivityID) => Unfinished.Request();

    public EAnswerState GetAnswerState() => EAnswerState.AS_Begin;

    public void SendAnswerIndexToServer(int nIndex) => Unfinished.Request();
}

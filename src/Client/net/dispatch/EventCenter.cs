namespace Client;

/// <summary>Events that outlive the dispatcher.</summary>
public static class EventCenter
{
    public static class Battlefield
    {
        public delegate void OpeningShowCompletedHandler();

        public static event OpeningShowCompletedHandler? OpeningShowCompletedEvent;

        public static void RaiseOpeningShowCompletedEvent() => OpeningShowCompletedEvent?.Invoke();
    }
}

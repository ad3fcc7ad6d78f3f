using Engine;

namespace Client;

/// <summary>The box that shows received rewards.</summary>
public class UIRewardBox : Component
{
    public Action? onClosed;

    public void SetData(List<ResData> kList, string title, bool showRareFx, bool autoClose) => Unfinished.Request();
    public void SetClosedHandle(Action act) => onClosed += act;
}

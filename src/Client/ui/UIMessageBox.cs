using Engine;

namespace Client;

/// <summary>The shared notice box.</summary>
public class UIMessageBox : Component
{
    public delegate void OnExternMsgBtnClick();

    public void Init(string strMainMessage, OnExternMsgBtnClick? kExternFunc, string strExternText, MessageBoxType type) => Unfinished.Request();
}

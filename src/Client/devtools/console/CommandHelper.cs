using System.Collections;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The developers' console: buttons along the top, the errors on the screen, texts that stay fresh,
/// and a line for commands.
/// </summary>
public sealed partial class CommandHelper : Component
{
    private const int _MaxCmdRecords = 10;
    private const float _UpdateInterval = 1;
    private const float ShortestSwipe = 500;
    private const int RowHeight = 30;

    private readonly (int X, int Width, string Caption, Action<CommandHelper> Run)[] _buttons =
    [
        (430, 60, "Clear", static console => console.ClearLog()),
        (360, 60, "Go", static console => console.RunLine()),
        (240, 108, "NoCheckBuy", static console => console.ChangeCheck()),
        (120, 108, "NoMockBattle", static _ => SYSTaskSystem.Instance().NoMockBattleHelp()),
        (570, 200, GallerySamples.Say("Forget the boss's guide", "清除六周年引导"),
            static _ => SYSGlobalBossSystem.Instance().ResetPref()),
    ];

    [Layout] public SceneObject CmdPanel;
    [Layout] public UILabel DebugInfoLabel;
    [Layout] public UILabel InputCmdLabel;
    [Layout] public SceneObject CmdRecord;
    [Layout] public UILabel LogLabel;
    [Layout] public UISprite m_kTexLogBg;
    [Layout] public SceneObject m_kPanelDebug;
    [Layout] public SceneObject m_kPanelCmd;
    [Layout] public SceneObject m_kPanelLog;

    public bool bShowLog = true;

    /// <summary>What the places of the buttons are meant for.</summary>
    public Vector2 defaultScreenRes = new(1366, 768);

    private readonly Dictionary<string, int> _logsDictionary = [];
    private Vector2 _MouseStartPos;
    private bool _IsBeingDragged;

    /// <summary>While a command is typed, its letters are no keys.</summary>
    public bool ShouldIgnoreOtherDebugInput() =>
        CmdPanel.Active && CmdPanel.GetAllBelow<UITextInput>().Any(static input => input.Focused);

    /// <summary>Counts an error that comes again instead of writing it again.</summary>
    public void ShowLogOnScreen(string text, string stack, LogKind kind)
    {
        if (kind is not (LogKind.Error or LogKind.Exception))
        {
            return;
        }

        int before = _logsDictionary.GetValueOrDefault(text);
        _logsDictionary[text] = before + 1;
        if (before == 0)
        {
            LogLabel.text += Line(1);
            SYSInfoSystem.Instance().AddClientLog(EClientLogType.ECLT_ErrorLog, text);
        }
        else
        {
            LogLabel.text = LogLabel.text.Replace(Line(before), Line(before + 1), StringComparison.Ordinal);
        }

        string Line(int count) => $"\n{text} ({count})";
    }

    public void ClearLog()
    {
        LogLabel.text = "";
        _logsDictionary.Clear();
    }

    protected override void OnFirstFrame()
    {
        CmdPanel.SetActive(false);
        for (int place = 0; place < _MaxCmdRecords; place++)
        {
            SceneObject row = UITree.Copy(CmdPanel, CmdRecord);
            row.Transform.LocalPosition = CmdRecord.Transform.LocalPosition + new Vector3(0, RowHeight * place, 0);
            UIEventListener.Get(row).onClick = _ => Input = row.GetBelow<UILabel>(true)!.text;
            _rows.Add(row);
        }

        ShowHistory();
        EngineLog.Logged += ShowLogOnScreen;
        WhenDestroyed(() => EngineLog.Logged -= ShowLogOnScreen);
        RunRoutine(Refresh());
    }

    protected override void OnEveryFrame()
    {
        FollowSwipe();
        m_kPanelDebug.SetActive(bShowLog);
        m_kPanelCmd.SetActive(bShowLog);
        m_kPanelLog.SetActive(bShowLog);
        m_kTexLogBg.Owner.SetActive(LogLabel.text.Length > 0);
        m_kTexLogBg.SetSize(m_kTexLogBg.width, (int)((LogLabel.height * LogLabel.Transform.LocalScale.Y) + 10));
    }

    protected override void OnDrawOverlay()
    {
        Overlay.Matrix = Matrix4x4.CreateScale(View.Width / defaultScreenRes.X, View.Height / defaultScreenRes.Y, 1)
            * Matrix4x4.CreateTranslation(1, 1, 0);
        bShowLog ^= Overlay.Button(new Rect(500, 2, 60, 30), "Show");
        foreach (var (x, width, caption, run) in bShowLog ? _buttons : [])
        {
            if (Overlay.Button(new Rect(x, 2, width, 30), caption))
            {
                run(this);
            }
        }

        Overlay.Matrix = Matrix4x4.Identity;
    }

    /// <summary>A long swipe to the right brings the command line, one to the left takes it away.</summary>
    private void FollowSwipe()
    {
        if (Pointer.Pressed)
        {
            (_MouseStartPos, _IsBeingDragged) = (Pointer.Position, true);
        }

        if (Pointer.Released && _IsBeingDragged && Vector2.Distance(Pointer.Position, _MouseStartPos) > ShortestSwipe)
        {
            CmdPanel.SetActive(Pointer.Position.X > _MouseStartPos.X);
            CmdPanel.GetBelow<UICmd>(true)?.Owner.SetActive(true);
            _IsBeingDragged = false;
        }
    }

    private void ChangeCheck()
    {
        SYSInfoSystem.Instance().ChangeBuyWithoutCheckOfClientState();
        LogLabel.text += $"\nBuyWithoutCheckOfClient: {SYSInfoSystem.Instance().bBuyWithoutCheckOfClient}";
    }

    private IEnumerator Refresh()
    {
        while (true)
        {
            yield return new WaitSeconds(_UpdateInterval);
            _DebugInfoStr = "";
            foreach (var show in _DebugInfoCmds.Values.ToArray())
            {
                show();
            }

            DebugInfoLabel.text = _DebugInfoStr;
        }
    }
}

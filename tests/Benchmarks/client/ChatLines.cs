/*
 * Measures the cost of a chat line by comparing frames with and without a new one while the chat
 * window is open on the world channel. Hear passes a made-up message straight to SYSChat, and
 * GameLoop.Tick then runs the frame that has to show it. The window is filled with 300 lines
 * first. Last comes a WordFilter with random words, which is timed by itself.
 */
using Client;
using Engine;
using Shared;
using velmorprotocol;
using Workshop;

namespace Benchmarks;

/// <summary>What a line of chat costs a frame while the chat window is open, and the look for forbidden words.</summary>
internal static class ChatLines
{
    private const int Words = 10_000;

    public static void Run()
    {
        var assets = new PreviewAssets();
        using var stage = new LayoutStage(assets);
        PreviewGame.Use(assets, "en");
        GameLoop.Use();
        UIManager.Release();
        UIManager.Instance().Init();
        SYSChat.Instance().Init();
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAT, false, 1, 0, null, null)!.Get<UIChat>()!.SetDefaultChannel(
            EChatMsgType.CMT_World, null);

        // More lines than a channel keeps, so that each new one also drops an old one.
        var said = 0;
        // The counter is declared outside the loop because the measure below goes on counting from
        // it, so no two lines have the same number or time.
        for (; said < 300; said++)
        {
            Hear(said);
            GameLoop.Tick(0.02f);
        }

        var quiet = Measure.Time("a frame without a line", 20, static () => GameLoop.Tick(0.02f));
        var busy = Measure.Time("a frame with a new line", 20, () =>
        {
            Hear(said++);
            GameLoop.Tick(0.02f);
        });
        // The difference leaves what the line itself adds. Frames of 0.02 s with one line each
        // make the 50 lines a second.
        Measure.Print("50 lines a second, each frame", busy - quiet, 1, "ms");

        var random = new Random(1);
        // Six letters from a to y, as the upper bound of Next is excluded. The seed of 1 gives the
        // same words in each run.
        var filter = new WordFilter(Enumerable.Range(0, Words)
            .Select(_ => new string([.. Enumerable.Range(0, 6).Select(_ => (char)random.Next('a', 'z'))])));
        // The phrase of 30 characters four times over, 120 in all.
        var text = string.Concat(Enumerable.Repeat("the lantern by the north gate ", 4));
        Measure.Time($"a line against {Words} words", 0.1, () => filter.Mask(text), 2000);
    }

    /// <summary>
    /// The sender's id repeats after 40 lines, so the chat seems to come from forty people.
    /// </summary>
    private static void Hear(int number) => SYSChat.Instance().DealWithMsg(
        new ChatMessage(new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_World,
            iSrcID = number % 40,
            strSrcName = "Yue Qing",
            strContent = $"Who took the beam? That makes {number} of them.",
            iChatTime = number,
        }),
        false);
}

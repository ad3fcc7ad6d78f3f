using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using Widgets;

namespace Client.Tests.card_screens;

/// <summary>The demo account, which has every general and one ready for everything.</summary>
public abstract class CardScreenTest : MainScreenTest
{
    protected const int Emperor = 214;
    protected const int HuoLie = 102;
    protected const int TwelfthWall = 601;
    protected const int Rebel = 605;
    protected const int Oath = 701;

    protected static SYSCardSystem Cards => SYSCardSystem.Instance();

    protected static int Owned(ERewardType kind, int parameter = 0) => SYSInfoSystem.Instance().GetResourceNum(kind, parameter);

    protected static Card Held(int guid) => Cards.FindOneCard(guid)!;

    protected static int Power(int guid) => CardValues.Of(guid).Power;

    protected static List<int> Spare(Func<Card, bool> fits) => CardChoices.Where((_, card) => fits(card)).KeepSpare().Run();

    protected static T Shown<T>() where T : Component => Scenes.All<T>().Single(static part => part.Owner.ActiveInScene);

    protected static string Question() => Plain(Shown<UIMessageBoxConfirm>().m_message.text);

    protected static string Plain(string text) => System.Text.RegularExpressions.Regex.Replace(text, @"\[.*?\]", "");

    protected static void Agree() => TapAndSettle(nameof(UIMessageBoxConfirm.m_confirmBtn));

    /// <summary>Keeps a finger on it for this many frames, each a fiftieth of a second long.</summary>
    protected static void Hold(string name, int frames = 50)
    {
        var screen = UITouchCamera.main!.camera.WorldToScreen(UIFinger.Find(name)!.Transform.Position);
        var at = new Vector2(screen.X, screen.Y);
        GameLoop.Input.Press(at);
        Tick(frames, 0.02f);
        GameLoop.Input.Release(at);
        Tick(10, 0.02f);
    }

    /// <summary>Picks one card in the picker that is open, wherever it stands in the list.</summary>
    protected static void Pick(int guid)
    {
        var picker = Shown<UICardSelect>();
        picker.m_kList.MoveTo(picker.GetCardList().IndexOf(guid), false);
        TapAndSettle($"Choice{guid}", "PickerConfirm");
    }

    protected static UICardOperation OpenCard(int guid, UICardOperation.EBtnType tab)
    {
        Manager.OpenCardOperationUI([guid], (int)tab);
        Settle();
        return Window<UICardOperation>(FULLSCREENUI.UI_Card_Operation);
    }
}

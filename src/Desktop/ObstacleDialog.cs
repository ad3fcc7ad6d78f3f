using Client;
using Engine;
using Server;

namespace Desktop;

/// <summary>Tells why the game's own server can't start, and what to do. It closes by itself when that has helped.</summary>
public sealed class ObstacleDialog : Component
{
    private Func<StoreException?> _obstacle = () => null;
    private Action _then = () => { };
    private SceneObject? _dialog;
    private StoreTrouble _told;

    /// <param name="then">Runs once when there is no obstacle any more.</param>
    public void Watch(Func<StoreException?> obstacle, Action then) => (_obstacle, _then) = (obstacle, then);

    protected override void OnEveryFrame()
    {
        if (_obstacle() is not { } obstacle)
        {
            Scenes.Destroy(_dialog);
            Scenes.Destroy(Owner);
            _then();
        }
        else if (_dialog != null && _told != obstacle.Trouble)
        {
            Scenes.Destroy(_dialog);
        }
        else if (_dialog == null && ConstString.Initialized && !UIManager.Instance().IsConfirmAskUIOpen())
        {
            _told = obstacle.Trouble;
            _dialog = UIManager.Instance().ShowConfirmAskUI(
                $"{ConstString.Lan($"Save_{_told}")}\n{ConstString.LanFormat("Save_Folder", obstacle.Folder)}",
                ConstString.Lan("ConfirmExitYes"), GameLoop.Quit);
        }
    }
}

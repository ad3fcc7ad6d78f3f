namespace Client.Tests;

/// <summary>The game object with its network alone.</summary>
public sealed class TestGame : Game
{
    public void Use(TVG.Game.SdkInterfaceBase sdk) => _sdk = sdk;

    protected override void OnEveryFrame() => NetUpdate();
}

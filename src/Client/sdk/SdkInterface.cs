namespace Client;

/// <summary>The game's platform SDK.</summary>
public class SdkInterface : GameSdkInterfaceBase;

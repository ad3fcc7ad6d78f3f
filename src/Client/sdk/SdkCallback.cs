using Engine;

namespace Client;

/// <summary>Receives the platform SDK's answers.</summary>
public class SdkCallback : Component;

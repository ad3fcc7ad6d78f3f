namespace Engine;

/// <summary>An engine component that moves by itself with the clock: clips, particles, sounds.</summary>
internal interface IMover
{
    void Advance();
}

using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Still, Ended, Cancelled }

/// <summary>One finger, or the mouse with its button down.</summary>
public readonly record struct TouchInfo(int Id, Vector2 Position, TouchPhase Phase);

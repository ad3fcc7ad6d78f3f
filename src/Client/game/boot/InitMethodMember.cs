using System.Collections;

namespace TVG.Game;

public delegate IEnumerator InitMethodDelegate();

/// <summary>A step of the boot; a blocking one holds the queue until it has ended.</summary>
public record struct InitMethodMember(InitMethodDelegate method, bool blocked);

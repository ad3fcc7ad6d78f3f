/*
 * Its SetData calls Unfinished.Request without reading the ranking type, vector, rewards or count.
 */
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A ranking inside another window.</summary>
public class UIComRank : Component
{
    public void SetData(ERankType eType, Vector4 vec4, List<ComRewardData> kList, int nMaxCount) => Unfinished.Request();
}

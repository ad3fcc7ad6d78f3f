using System.Numerics;
using Engine;

namespace Client;

/// <summary>A progress bar with reward boxes along it.</summary>
public class UINormalSliderBox : Component
{
    public void SetSliderType(int type, string background, string fill, bool tipsAbove) => Unfinished.Request();
    public void SetData(List<int> kList, int nCurValue, string strReward, Vector3 position, int length, Action<int>? callback) => Unfinished.Request();
    public void SetRewardData(int id) => Unfinished.Request();
}

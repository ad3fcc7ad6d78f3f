using Engine;

namespace Client;

/// <summary>A long list that shows its data in a few rows used again and again.</summary>
public class UT_UIScrollView : Component
{
    public delegate void OnClickItem(SceneObject go, int nIndex);
    public delegate void OnPressItem(SceneObject go, bool bPress, int nIndex);
    public delegate void OnDestroyItem(SceneObject go);

    public void SetCloneItemData(SceneObject? template, IList<object> datas, OnClickItem? click, OnPressItem? press, OnClickItem? longPress, OnDestroyItem? destroy) => Unfinished.Request();
    public void ResetItemsData(bool isResetOffset) => Unfinished.Request();
    public void SetSelectMode(int maxCount, List<int>? selectList) => Unfinished.Request();
    public List<int> GetSelected() => [];
    public void ResizeItemCount(int nCount) => Unfinished.Request();
    public void ResetPosition() => Unfinished.Request();
    public void UpdateAllItems() => Unfinished.Request();
    public void MoveTo(int nIndex, bool bSpring) => Unfinished.Request();

    public float mItemWidth;
}

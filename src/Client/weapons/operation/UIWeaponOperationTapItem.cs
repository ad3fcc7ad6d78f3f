using Engine;
using Widgets;

namespace Client;

/// <summary>A tab of the weapon's operations. One that is closed can be tapped too, so that it can say why.</summary>
public class UIWeaponOperationTapItem : Component
{
    [Layout] public UILabel labelName;
    [Layout] public SceneObject goSelected;
    [Layout] public SceneObject goBlock;

    /// <summary>The operation.</summary>
    public int index;

    private Action<SceneObject?, int>? act;

    public void SetData(UIWeaponOperationTapData data, Action<SceneObject?, int> choose)
    {
        (labelName.text, index, act) = (data.name, data.index, choose);
        Owner.Name = $"WeaponTab{index}";
        SetSelected(false);
    }

    public void SetSelected(bool isSelected) => goSelected.SetActive(isSelected);

    public void SetBlock(bool isBlocked) => goBlock.SetActive(isBlocked);

    protected void OnClick() => act?.Invoke(Owner, index);
}

/// <param name="name">As the player reads it.</param>
/// <param name="index">The operation.</param>
public record UIWeaponOperationTapData(string name, int index);
